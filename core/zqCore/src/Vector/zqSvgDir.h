#pragma once

#include <QString>
#include <QStringList>

/// A folder of numbered SVG files: what their names begin with, and how many digits follow.
class zqSvgDir
{
public:
    /// An empty prefix and a mask size of -1 are taken from the folder's first drawing.
    zqSvgDir(const QString& dir, const QString& prefix, int maskSize);

    QString filePrefix() const { return m_prefix; }
    int maskSize() const { return m_maskSize; }
    /// The numbered drawings in ascending order, whatever number they begin with.
    QStringList files() const;

private:
    QString m_dir;
    QString m_prefix;
    int m_maskSize = -1;
};
