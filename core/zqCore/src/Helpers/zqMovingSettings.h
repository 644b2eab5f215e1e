#pragma once

#include "zqSettingsWrapper.h"

#include <QHash>
#include <QStringList>

#include <functional>
#include <utility>

/// Settings that change by themselves, for instance with the beat. That is nobody's choice: the settings file keeps the
/// values from before, until their mover settles or somebody else sets them. Main thread.
class zqMovingSettings
{
public:
    /// Runs a step of a mover, which sets whatever it likes.
    static void move(const void* mover, const std::function<void()>& step)
    {
        const void* outer = std::exchange(s_mover, mover);
        step();
        s_mover = outer;
    }

    /// Whether what changes now does so by itself.
    static bool isMoving() { return s_mover; }

    /// Lets the file follow to where the mover stands.
    static void settle(const void* mover)
    {
        for (const QString& key : s_keys.take(mover))
            appSettings()->remove(Resting + key);
    }

    /// Sets one of the program's settings that may be moved.
    static void setValue(const QString& key, const QVariant& value)
    {
        const bool isMoving = appSettings()->contains(Resting + key);
        if (s_mover && !isMoving) {
            appSettings()->setValue(Resting + key, appSettings()->value(key));
            s_keys[s_mover].append(key);
        }
        if (!s_mover && isMoving)
            appSettings()->remove(Resting + key);
        appSettings()->setValue(key, value);
    }

    /// Before the key of a moving setting, in memory alone: the value for the file, invalid for none.
    static inline const QString Resting = QStringLiteral("resting/");

private:
    static inline const void* s_mover = nullptr; ///< whose step runs
    static inline QHash<const void*, QStringList> s_keys;
};
