#pragma once

#include <QVariantMap>

#include <functional>
#include <optional>

class QSettings;

/// INI files that outlive full disks, power cuts and moves: a new one takes the old one's place once it stands on the
/// disk whole, the one before is kept beside it, and paths are stored as `zqStoredPath` does. Any thread.
namespace zqSettingsFile {

/// The values by their keys, with those of the file before when this one is empty, damaged or may have been cut short.
QVariantMap read(const QString& path);
/// Those of a file that the user brings; nothing when it is none of settings, or only in part.
[[nodiscard]] std::optional<QVariantMap> readForeign(const QString& path);
/// False when the old file had to stay: also one that can't be read, or that somebody else has put there. A disk may
/// hold a writer up for long: just before the new file takes its place, it is asked whether that is still wanted.
[[nodiscard]] bool write(
    const QString& path, const QVariantMap& values, const std::function<bool()>& isWanted = [] { return true; });
/// Whether the file holds something else than what this program last read or wrote there.
bool isReplaced(const QString& path);
/// Any file's content; nothing when it can't be read, as by a program with too many open files, or while a network home
/// stalls.
[[nodiscard]] std::optional<QByteArray> readPlainFile(const QString& path);
/// What programs that were killed in the midst of writing have left in the folder and below. Only at the start: nobody
/// may write meanwhile.
void removeDrafts(const QString& folder);
/// False when the file is still there.
[[nodiscard]] bool remove(const QString& path);

/// Begins to read an array and returns how many rows there really are: a damaged file can claim billions, or lack the
/// count, which stands behind them.
int beginReadArray(QSettings& settings, const QString& name);

} // namespace zqSettingsFile
