#pragma once

#include <QString>

/// Settings name files in the program's own folders relative to these: the folders may move to another user, disk or
/// machine. Any thread, once the folders are set.
namespace zqStoredPath {

/// The folders of today.
void setStorageDir(const QString& folder);
void setResourceDir(const QString& folder);
/// Empty while it isn't known, else with a slash at its end.
QString storageDir();

/// Works on every such path in a text, which may be a key of the settings.
QString toStored(QString text);
/// The way back.
QString fromStored(QString text);

} // namespace zqStoredPath
