#pragma once

#include <QString>
#include <QStringList>

class zqVisualizer;

/// What the endings of file names say about the user's media.
namespace zqMediaFile {
enum Kind
{
    Picture, ///< and every file of an unknown ending
    Svg,
    Ilda,
    Animation,
    Drawing
};
Kind kindOf(const QString& path);
/// Name patterns of a kind.
QStringList patterns(Kind kind);
/// The paths of a folder's files of that kind.
QStringList filesIn(const QString& folder, Kind kind);
/// The name without its folder and its endings.
QString title(const QString& path);
/// The visualizer that plays the file, which is read later.
zqVisualizer* createVisualizer(const QString& path);
} // namespace zqMediaFile
