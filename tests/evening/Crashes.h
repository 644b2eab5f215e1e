#pragma once

#include <QString>

#include <memory>

class QObject;

/// Starts the program that often, kills it while it writes all its files, and looks at what is left of them.
/// False when a file was neither in its old nor in its new form.
bool surviveCrashes(int count);

/// Writes settings, hotkeys, a playlist and a drawing without a pause, as soon as the program runs.
std::unique_ptr<QObject> makeRestlessWriter();
