#include "zqSvgDir.h"

#include <QDebug>
#include <QDir>

#include <algorithm>

/// Split before its number, which may stand behind a dot, as in "scene.0001.svg", or before one: "walk-001.min.svg".
static QPair<QString, QString> splitName(const QString& fileName)
{
    QString base = fileName.left(fileName.lastIndexOf(".svg", -1, Qt::CaseInsensitive));
    if (!base.isEmpty() && !base.back().isDigit())
        base = base.section('.', 0, 0);
    int digits = 0;
    while (digits < base.size() && base[base.size() - 1 - digits].isDigit())
        ++digits;
    return {base.left(base.size() - digits), base.right(digits)};
}

static QStringList drawings(const QString& dir)
{
    return QDir(dir).entryList({"*.svg", "*.svg.zqs"}, QDir::Files, QDir::Name);
}

zqSvgDir::zqSvgDir(const QString& dir, const QString& prefix, int maskSize)
    : m_dir(dir)
    , m_prefix(prefix)
    , m_maskSize(maskSize)
{
    if (maskSize != -1 && !prefix.isEmpty())
        return;
    const QStringList names = drawings(dir);
    if (!names.isEmpty()) {
        const auto [start, digits] = splitName(names.first());
        m_prefix = prefix.isEmpty() ? start : prefix;
        m_maskSize = maskSize == -1 ? digits.size() : maskSize;
    }
    qDebug() << "zqSvgDir" << m_dir << m_prefix << m_maskSize;
}

QStringList zqSvgDir::files() const
{
    QVector<QPair<qulonglong, QString>> numbered;
    for (const QString& name : drawings(m_dir)) {
        const QString digits = name.mid(m_prefix.size()).section('.', 0, 0);
        bool isNumber = false;
        const qulonglong number = digits.toULongLong(&isNumber);
        // A number longer than the mask has no zeros before it.
        const bool fitsMask = digits.size() == m_maskSize || (digits.size() > m_maskSize && digits[0] != '0');
        if (name.startsWith(m_prefix) && isNumber && fitsMask)
            numbered.append({number, m_dir + "/" + name});
    }
    std::sort(numbered.begin(), numbered.end());
    QStringList paths;
    for (const auto& [number, path] : qAsConst(numbered))
        paths.append(path);
    return paths;
}
