#include "zqApcMiniController.h"

#include "zqAppCore.h"
#include "zqBaseAppManager.h"
#include "zqButtonHotkeyManager.h"
#include "zqFxManager.h"
#include "zqHotkeyManager.h"
#include "zqMidiHandler.h"
#include "zqRaveModeHotkeyManager.h"
#include "zqSetup.h"
#include "zqSliderHotkeyManager.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

static constexpr int MaxCcValue = 127;
static constexpr int MaxPad = 126;

zqApcMiniController::zqApcMiniController(QObject* parent)
    : zqStoredObject(parent)
    , m_apcMini(zqAppCore::instance()->midiHandler()->output())
    , m_core(zqAppCore::instance())
{
    store("isBlinking", "apcMini/isBlinking");
    restoreStored();

    const zqMidiHandler* midi = m_core->midiHandler();
    connect(midi, &zqMidiHandler::noteReceived, this, &zqApcMiniController::onMidiNoteReceived);
    connect(midi, &zqMidiHandler::messageReceived, this, &zqApcMiniController::onMidiMessageReceived);
    connect(
        m_core->shortcutManager(), &zqShortcutManager::shortcutChanged, this, &zqApcMiniController::onShortcutChanged);

    connect(midi->output(), &zqMidiOutput::portReopened, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::isActiveEffectChanged, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::isActiveVisChanged, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::isBlinkingChanged, this, &zqApcMiniController::refreshColors);
    connect(midi, &zqMidiHandler::isActiveChanged, this, &zqApcMiniController::refreshColors);
    connect(midi, &zqMidiHandler::currentMidiOutputIndexChanged, this, &zqApcMiniController::refreshColors);
    connect(midi, &zqMidiHandler::currentMidiOutputChannelIndexChanged, this, &zqApcMiniController::refreshColors);
    connect(m_core->buttonHotkeyManager(), &zqButtonHotkeyManager::enabledButtonChanged, this,
        &zqApcMiniController::refreshColors);
    connect(
        m_core->core()->task(), &zqVisualizationTask::baseVisualizerChanged, this, &zqApcMiniController::refreshColors);
}

void zqApcMiniController::init(zqAppCore* core)
{
    connect(core->appManager(), &zqBaseAppManager::currentAppChanged, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::appShortcutActivated, core->appManager(), &zqBaseAppManager::setActiveAppById);
    connect(core->fxManager(), &zqFxManager::isActiveChanged, this, &zqApcMiniController::set_isActiveEffect);
    connect(core->fxManager(), &zqFxManager::currentGroupChanged, this, &zqApcMiniController::refreshColors);
    for (const zqFxGroup* group : core->fxManager()->groups()->items())
        connect(group, &zqFxGroup::currentEffectIndexChanged, this, &zqApcMiniController::refreshColors);

    // A pad acts where the key of the same hotkey would: on the page on show.
    connect(this, &zqApcMiniController::visShortcutActivated, this, [core](const QString& id) {
        if (zqAbstractApp* page = core->currentApp())
            page->setVisById(id);
    });
    connect(this, &zqApcMiniController::effectShortcutActivated, this, [core](const zqShortcutItem& item) {
        if (zqAbstractApp* page = core->currentApp())
            page->setEffectFromShortcut(item);
    });
    connect(this, &zqApcMiniController::sliderValueShortcutActivated, this, [core](const zqShortcutItem& item) {
        if (zqAbstractApp* page = core->currentApp())
            page->setSliderValueFromShortcut(item);
    });
    connect(this, &zqApcMiniController::faderActivated, this, &zqApcMiniController::moveSlider);

    set_isActiveEffect(core->fxManager()->get_isActive());
    refreshColors();
}

/// While an editor waits, a pad does nothing else, whether the editor wants it or not.
static bool isTakenBy(zqAbstractHotkeyManager* editor, const QString& noteName)
{
    if (!editor || !editor->get_isSetMode())
        return false;
    if (editor->get_currentInputSource() != zqAbstractHotkeyManager::InputSource_Keyboard)
        editor->setShortcut(noteName);
    return true;
}

void zqApcMiniController::onMidiNoteReceived(const zqMidiNote& note)
{
    if (!note.on || note.note > MaxPad)
        return;
    const QString noteName = zqMidiNote::noteToString(note.note);
    if (isTakenBy(m_core->buttonHotkeyManager(), noteName) || isTakenBy(m_raveHotkeyManager, noteName))
        return;

    const zqShortcutItem item = m_core->shortcutManager()->getItemByShortcut(noteName);
    // The buttons run the show: the editor of pages, visualizers and effects can't take their pads.
    if (item.isValid() && item.type() == zqShortcutItem::BUTTON_TYPE) {
        emit buttonActivated(item.id());
        return;
    }
    if (isTakenBy(m_core->hotkeyManager(), noteName) || !item.isValid())
        return;
    if (item.type() == zqShortcutItem::VISUALIZER_TYPE && get_isActiveVis())
        emit visShortcutActivated(item.id());
    else if (item.type() == zqShortcutItem::EFFECT_TYPE && get_isActiveEffect())
        emit effectShortcutActivated(item);
    else if (item.type() == zqShortcutItem::APP_TYPE)
        emit appShortcutActivated(item.id());
    else if (item.type() == zqShortcutItem::RAVE_TYPE)
        emit raveShortcutActivated(item.id());
    else if (item.type() == zqShortcutItem::SLIDER_VALUE_TYPE)
        emit sliderValueShortcutActivated(item);
}

void zqApcMiniController::onMidiMessageReceived(const zqMidiCCMessage& message)
{
    zqSliderHotkeyManager* editor = m_core->sliderHotkeyManager();
    if (editor->get_isSetMode()) {
        editor->setShortcut(message.controller);
        return;
    }
    const zqShortcutItem slider = m_core->shortcutManager()->getItemByShortcut(
        QString::number(message.controller), zqShortcutItem::SLIDER_TYPE);
    if (slider.isValid())
        emit faderActivated(slider.id(), double(message.value) / MaxCcValue);
}

void zqApcMiniController::moveSlider(const QString& sliderId, double fraction) const
{
    if (zqBaseSlider* slider = m_core->setup()->sliderManager()->findSlider(sliderId))
        slider->setSliderValue(slider->minimum() + float(fraction) * (slider->maximum() - slider->minimum()));
}

void zqApcMiniController::refreshColors()
{
    if (std::exchange(m_isRefreshing, true))
        return;
    QMetaObject::invokeMethod(this, &zqApcMiniController::updateApcColors, Qt::QueuedConnection);
}

void zqApcMiniController::updateApcColors()
{
    m_isRefreshing = false;
    if (!m_apcMini.isActive())
        return;
    for (uint8_t pad = 0; pad <= MaxPad; pad++) {
        const zqShortcutItem item = m_core->shortcutManager()->getItemByShortcut(zqMidiNote::noteToString(pad));
        m_apcMini.setKeyColor(pad, getShortcutKeyColor(item));
    }
}

void zqApcMiniController::onShortcutChanged(
    const zqShortcutItem& item, const QString& shortcut, const QString& oldShortcut)
{
    bool isPad = false;
    const uint8_t oldPad = zqMidiNote::noteFromString(oldShortcut, isPad);
    if (isPad && oldPad <= MaxPad)
        m_apcMini.setKeyColor(oldPad, zqApcMini::Off);
    const uint8_t pad = zqMidiNote::noteFromString(shortcut, isPad);
    if (isPad && pad <= MaxPad)
        m_apcMini.setKeyColor(pad, getShortcutKeyColor(item));
}

zqApcMini::KeyColor zqApcMiniController::getShortcutKeyColor(const zqShortcutItem& item) const
{
    const int color = item.color();
    const bool isColor = color == zqApcMini::Green || color == zqApcMini::Red || color == zqApcMini::Yellow;
    if (!isColor || !item.isValid() || !isEnabled(item))
        return zqApcMini::Off;
    // Each colour is followed by its blinking one.
    return zqApcMini::KeyColor(get_isBlinking() && isShowing(item) ? color + 1 : color);
}

/// Whether the hotkey would act now.
bool zqApcMiniController::isEnabled(const zqShortcutItem& item) const
{
    if (item.type() == zqShortcutItem::VISUALIZER_TYPE) {
        const zqAbstractApp* page = m_core->currentApp();
        return get_isActiveVis() && page && page->getVisItem(item.id()).isValid();
    }
    if (item.type() == zqShortcutItem::EFFECT_TYPE)
        return get_isActiveEffect();
    if (item.type() == zqShortcutItem::BUTTON_TYPE)
        return m_core->buttonHotkeyManager()->isEnabled(item.id());
    return item.type() != zqShortcutItem::SLIDER_TYPE;
}

/// Whether what the hotkey brings is there already.
bool zqApcMiniController::isShowing(const zqShortcutItem& item) const
{
    const zqAbstractApp* page = m_core->currentApp();
    if (item.type() == zqShortcutItem::VISUALIZER_TYPE)
        return page->getVisItem(item.id()).visualizer.get() == m_core->core()->task()->getBaseVisualizer();
    if (item.type() == zqShortcutItem::EFFECT_TYPE)
        return m_core->fxManager()->currentFxName() == item.id();
    return item.type() == zqShortcutItem::APP_TYPE && page && page->appId() == item.id();
}
