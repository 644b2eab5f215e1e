#pragma once

#include "zqAppCore.h"
#include "zqAutoPlayCtrl.h"
#include "zqFxManager.h"
#include "zqSetup.h"
#include "zqShortcutManager.h"

#include <QMap>
#include <QQmlApplicationEngine>

/// Hotkeys by their type and text.
class FakeHotkeys : public zqShortcutManager
{
public:
    using zqShortcutManager::zqShortcutManager;

    void bind(const QString& shortcut, const zqShortcutItem& item)
    {
        items[item.type() + shortcut] = item;
        emit shortcutChanged(item, shortcut, {});
    }
    zqShortcutItem getItemByShortcut(const QString& shortcut, const QString& type) const override
    {
        return items.value(type + shortcut.toLower());
    }
    QString getShortcut(const QString& id, const QString& type) const override
    {
        for (auto it = items.begin(); it != items.end(); ++it)
            if (it->id() == id && it->type() == type)
                return it.key().mid(type.size());
        return {};
    }
    void reset(const QString& id, const QString& type, bool emitSignal) override
    {
        const QString shortcut = getShortcut(id, type);
        const zqShortcutItem item = items.take(type + shortcut);
        if (emitSignal && item.isValid())
            emit shortcutChanged(item, {}, shortcut);
    }

    QMap<QString, zqShortcutItem> items;
};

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

class FakeSetup : public zqSetup
{
public:
    using zqSetup::zqSetup;

    bool setSliderValue(const QString& sliderId, double value) override
    {
        if (!sliders.contains(sliderId))
            return false;
        sliders[sliderId] = value;
        return true;
    }
    QMap<QString, double> sliders;
};

/// The application core with stand-ins for its services.
class TestShell : public zqAppCore
{
public:
    TestShell()
        : zqAppCore(nullptr, nullptr)
    {
        m_core->initialize();
        m_setup = setup = new FakeSetup(this);
        m_shortcutManager = hotkeys = new FakeHotkeys(this);
        m_fxManager = effects = new FakeEffects(this);
        m_autoPlayCtrl = new zqAutoPlayCtrl(this);
    }

    FakeSetup* setup;
    FakeHotkeys* hotkeys;
    FakeEffects* effects;
};
