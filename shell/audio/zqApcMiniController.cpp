#include "zqApcMiniController.h"

#include "zqBaseAppManager.h"
#include "zqButtonHotkeyManager.h"
#include "zqCore.h"
#include "zqFxManager.h"
#include "zqHotkeyManager.h"
#include "zqMidiHandler.h"
#include "zqRaveModeHotkeyManager.h"
#include "zqService.h"
#include "zqShortcutManager.h"
#include "zqSliderHotkeyManager.h"
#include "zqSliderManager.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <cstdlib>
#include <utility>

static constexpr int MaxCcValue = 127;
static constexpr int MaxPad = 126;

zqApcMiniController::zqApcMiniController(QObject* parent)
    : zqStoredObject(parent)
    , m_apcMini(findService<zqMidiHandler>()->output())
{
    store("isBlinking", "apcMini/isBlinking");
    restoreStored();

    const auto* midi = findService<zqMidiHandler>();
    connect(midi, &zqMidiHandler::noteReceived, this, &zqApcMiniController::onMidiNoteReceived);
    connect(midi, &zqMidiHandler::messageReceived, this, &zqApcMiniController::onMidiMessageReceived);
    connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqApcMiniController::onShortcutChanged);

    connect(midi->output(), &zqMidiOutput::portReopened, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::isActiveEffectChanged, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::isActiveVisChanged, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::isBlinkingChanged, this, &zqApcMiniController::refreshColors);
    connect(midi, &zqMidiHandler::isActiveChanged, this, &zqApcMiniController::refreshColors);
    connect(midi, &zqMidiHandler::currentMidiOutputIndexChanged, this, &zqApcMiniController::refreshColors);
    connect(midi, &zqMidiHandler::currentMidiOutputChannelIndexChanged, this, &zqApcMiniController::refreshColors);
    connect(findService<zqButtonHotkeyManager>(), &zqButtonHotkeyManager::enabledButtonChanged, this,
        &zqApcMiniController::refreshColors);
    connect(findService(&zqCore::task), &zqVisualizationTask::baseVisualizerChanged, this,
        &zqApcMiniController::refreshColors);
}

/// Null before there are pages.
static zqAbstractApp* currentPage()
{
    const auto* pages = findService<zqBaseAppManager>();
    return pages ? pages->currentApp() : nullptr;
}

void zqApcMiniController::init()
{
    const auto* pages = findService<zqBaseAppManager>();
    const auto* effects = findService<zqFxManager>();
    connect(pages, &zqBaseAppManager::currentAppChanged, this, &zqApcMiniController::refreshColors);
    connect(this, &zqApcMiniController::appShortcutActivated, pages, &zqBaseAppManager::setActiveAppById);
    connect(effects, &zqFxManager::isActiveChanged, this, &zqApcMiniController::set_isActiveEffect);
    connect(effects, &zqFxManager::currentGroupChanged, this, &zqApcMiniController::refreshColors);
    for (const zqFxGroup* group : effects->groups()->items())
        connect(group, &zqFxGroup::currentEffectIndexChanged, this, &zqApcMiniController::refreshColors);

    // A pad acts where the key of the same hotkey would: on the page on show.
    connect(this, &zqApcMiniController::visShortcutActivated, this, [](const QString& id) {
        if (zqAbstractApp* page = currentPage())
            page->setVisById(id);
    });
    connect(this, &zqApcMiniController::effectShortcutActivated, this, [](const zqShortcutItem& item) {
        if (zqAbstractApp* page = currentPage())
            page->setEffectFromShortcut(item);
    });
    connect(this, &zqApcMiniController::sliderValueShortcutActivated, this, [](const zqShortcutItem& item) {
        if (zqAbstractApp* page = currentPage())
            page->setSliderValueFromShortcut(item);
    });
    connect(this, &zqApcMiniController::faderActivated, this, &zqApcMiniController::moveSlider);

    set_isActiveEffect(effects->get_isActive());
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
    if (isTakenBy(findService<zqButtonHotkeyManager>(), noteName) || isTakenBy(m_raveHotkeyManager, noteName))
        return;

    const zqShortcutItem item = findHotkeys()->getItemByShortcut(noteName);
    // The buttons run the show: the editor of pages, visualizers and effects can't take their pads.
    if (item.isValid() && item.type() == zqShortcutItem::BUTTON_TYPE) {
        emit buttonActivated(item.id());
        return;
    }
    if (isTakenBy(findService<zqHotkeyManager>(), noteName) || !item.isValid())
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

/// Whether a fader only wavers where it stands: it would take back what another hand has set, as the power. Of a fader
/// that was never heard before, nobody knows. Pedals, buttons and sequencers repeat one value, and mean it.
bool zqApcMiniController::isTrembling(const zqMidiCCMessage& message)
{
    const int value = message.value;
    const bool isEnd = value == 0 || value == MaxCcValue;
    const auto fader = m_faders.find(message.controller);
    if (fader == m_faders.end()) {
        const bool isBelowFull = value == MaxCcValue - 1;
        m_faders.insert(message.controller, {isBelowFull ? MaxCcValue : value, isBelowFull});
        return !isEnd;
    }
    if (value != fader->taken)
        fader->isWavering = !isEnd && std::abs(value - fader->taken) == 1;
    if (!fader->isWavering)
        fader->taken = value;
    return fader->isWavering;
}

void zqApcMiniController::onMidiMessageReceived(const zqMidiCCMessage& message)
{
    auto* editor = findService<zqSliderHotkeyManager>();
    const bool isNew = !m_faders.contains(message.controller);
    const bool isMoved = !isTrembling(message);
    if (editor->get_isSetMode()) {
        if (isMoved || isNew)
            editor->setShortcut(message.controller);
        return;
    }
    if (!isMoved)
        return;
    const QString control = zqShortcutManager::controlText(QString::number(message.controller));
    const zqShortcutItem slider = findHotkeys()->getItemByShortcut(control, zqShortcutItem::SLIDER_TYPE);
    if (slider.isValid())
        emit faderActivated(slider.id(), double(message.value) / MaxCcValue);
}

void zqApcMiniController::moveSlider(const QString& sliderId, double fraction) const
{
    if (zqBaseSlider* slider = findService<zqSliderManager>()->findSlider(sliderId))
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
        const zqShortcutItem item = findHotkeys()->getItemByShortcut(zqMidiNote::noteToString(pad));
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
        const zqAbstractApp* page = currentPage();
        return get_isActiveVis() && page && page->getVisItem(item.id()).isValid();
    }
    if (item.type() == zqShortcutItem::EFFECT_TYPE)
        return get_isActiveEffect();
    if (item.type() == zqShortcutItem::BUTTON_TYPE)
        return findService<zqButtonHotkeyManager>()->isEnabled(item.id());
    return item.type() != zqShortcutItem::SLIDER_TYPE;
}

/// Whether what the hotkey brings is there already.
bool zqApcMiniController::isShowing(const zqShortcutItem& item) const
{
    const zqAbstractApp* page = currentPage();
    if (item.type() == zqShortcutItem::VISUALIZER_TYPE)
        return page->getVisItem(item.id()).visualizer.get() == findService(&zqCore::task)->getBaseVisualizer();
    if (item.type() == zqShortcutItem::EFFECT_TYPE)
        return findService<zqFxManager>()->currentFxName() == item.id();
    return item.type() == zqShortcutItem::APP_TYPE && page && page->appId() == item.id();
}
