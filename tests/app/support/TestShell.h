#pragma once

#include "zqAppCore.h"
#include "zqAutoPlayCtrl.h"
#include "zqFxManager.h"
#include "zqSetup.h"
#include "zqShortcutManager.h"

#include <QQmlApplicationEngine>

/// Knows a few effects and counts its random steps.
class FakeEffects : public zqFxManager
{
public:
    explicit FakeEffects(QObject* parent)
        : zqFxManager(parent)
    {
        connect(this, &zqFxManager::isEnabledChanged, this, &zqFxManager::update_isActive);
    }
    bool setCurrentEffect(const QString& uid) override
    {
        if (!known.contains(uid))
            return false;
        current = uid;
        return true;
    }
    void nextIfRandom() override { ++randomSteps; }

    QStringList known;
    QString current;
    int randomSteps = 0;
};

/// The application core with stand-ins for its services.
class TestShell : public zqAppCore
{
public:
    TestShell()
        : zqAppCore(nullptr, nullptr)
    {
        m_core->initialize();
        m_setup = new zqSetup(this);
        m_shortcutManager = hotkeys = new zqShortcutManager(this);
        hotkeys->reset();
        m_fxManager = effects = new FakeEffects(this);
        m_autoPlayCtrl = new zqAutoPlayCtrl(this);
    }

    zqShortcutManager* hotkeys;
    FakeEffects* effects;
};
