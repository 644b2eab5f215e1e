#pragma once

#include "zqAppCore.h"
#include "zqAutoPlayCtrl.h"
#include "zqFxManager.h"
#include "zqSetup.h"
#include "zqShortcutManager.h"

#include <QQmlApplicationEngine>

/// The application core with stand-ins for its services.
class TestShell : public zqAppCore
{
public:
    TestShell()
        : zqAppCore(nullptr, nullptr)
    {
        if (!m_core->initialize())
            qFatal("The core can't start");
        makeSetup();
        hotkeys = make<zqShortcutManager>();
        hotkeys->reset();
        effects = makeEffects();
        make<zqAutoPlayCtrl>();
    }

    /// Random effects run from now on.
    void playRandomEffects()
    {
        effects->set_isEnabled(true);
        effects->setCurrentGroupIndex(1);
    }
    QStringList runningEffects() const { return effects->get_currentGroup()->get_appliedFxNames(); }

    zqShortcutManager* hotkeys;
    zqFxManager* effects;
};
