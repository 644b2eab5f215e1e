#include "zqAbstractApp.h"

#include "zqAbstractHotkeyManager.h"
#include "zqBaseAppManager.h"
#include "zqCore.h"
#include "zqFxManager.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqManagerInterface.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqShortcutManager.h"
#include "zqSliderManager.h"
#include "zqUsbHardwareManager.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>
#include <qqml.h>

static QString autoEnabledKey(const QString& appId)
{
    return appId + "/isAutoEnabled";
}

zqAbstractApp::zqAbstractApp(const QString& appId, const QString& title, QObject* parent)
    : zqStoredObject(parent)
    , m_appId(appId)
    , m_title(title)
{
    qmlRegisterAnonymousType<zqAbstractApp>("Corvane", 1);
    m_icon = "qrc:/image/appIcons/" + title + ".svg";
    connect(this, &zqAbstractApp::isActiveChanged, this, &zqAbstractApp::onActiveChanged);

    store("isAutoEnabled", autoEnabledKey(appId));
    restoreStored();
}

bool zqAbstractApp::hasAutoEnabledSaved() const
{
    return appSettings()->contains(autoEnabledKey(m_appId));
}

/// At full power one beam is aimed, and nobody may stand in another's. Light comes only by the laser's switch, on this
/// page as behind it.
static void keepToFirst(bool isFullPower)
{
    zqLaserController* laser = findService(&zqCore::laserController);
    if (!laser)
        return;
    if (isFullPower || laser->isAnyResting()) // a click may have missed its page
        laser->switchOff();
    findService(&zqCore::hardwareManager)->usb()->setOnlyFirst(isFullPower);
}

void zqAbstractApp::onActiveChanged(bool isActive)
{
    updateFxActiveState();
    if (!get_hasPower())
        keepToFirst(isActive);
    if (isActive) {
        startApp();
        return;
    }
    stopApp();
    auto* task = findService(&zqCore::task);
    if (!task)
        return;
    // A show may run on until the next one is ready. A shot, a burn or a drawing ends with its page.
    if (get_hasAutoMode())
        task->setVisualizer(nullptr, 0);
    else
        task->clearBase();
}

void zqAbstractApp::updateFxActiveState()
{
    zqFxManager* effects = findService<zqFxManager>();
    if (effects && hasFxSupport)
        effects->set_isEnabled(get_isActive());
}

bool zqAbstractApp::eventFilter(QObject*, QEvent* event)
{
    if (event->type() == QEvent::KeyRelease)
        return handleKeyRelease(static_cast<QKeyEvent*>(event));
    if (event->type() != QEvent::KeyPress)
        return false;
    auto* key = static_cast<QKeyEvent*>(event);
    return zqAbstractHotkeyManager::isPlain(key) && (handleHotkey(key->text()) || handleKeyPress(key));
}

/// The kinds of hotkeys are tried in their order of precedence; the first that acts takes the key.
bool zqAbstractApp::handleHotkey(const QString& shortcut)
{
    const zqShortcutManager* hotkeys = findHotkeys();
    if (!hotkeys || shortcut.isEmpty())
        return false;

    const zqShortcutItem page = hotkeys->getItemByShortcut(shortcut, zqShortcutItem::APP_TYPE);
    zqBaseAppManager* pages = findService<zqBaseAppManager>();
    if (page.isValid() && pages && pages->setActiveAppById(page.id()))
        return true;
    const zqShortcutItem visualizer = hotkeys->getItemByShortcut(shortcut, zqShortcutItem::VISUALIZER_TYPE);
    if (visualizer.isValid() && setVisById(visualizer.id()))
        return true;
    return setEffectFromShortcut(hotkeys->getItemByShortcut(shortcut, zqShortcutItem::EFFECT_TYPE))
        || setSliderValueFromShortcut(hotkeys->getItemByShortcut(shortcut, zqShortcutItem::SLIDER_VALUE_TYPE));
}

bool zqAbstractApp::setEffectFromShortcut(const zqShortcutItem& item)
{
    zqFxManager* effects = findService<zqFxManager>();
    return item.isValid() && effects && effects->get_isActive() && effects->setCurrentEffect(item.id());
}

bool zqAbstractApp::setSliderValueFromShortcut(const zqShortcutItem& item)
{
    const zqSliderManager* sliders = findService<zqSliderManager>();
    zqBaseSlider* slider = item.isValid() && sliders ? sliders->findSlider(item.id()) : nullptr;
    bool isNumber = false;
    const float value = item.data().toFloat(&isNumber);
    if (!slider || !isNumber)
        return false;
    slider->setValue(value);
    return true;
}

zqVisualizeItem zqAbstractApp::getVisItem(const QString&) const
{
    return {};
}

void zqAbstractApp::switchAuto(bool forward)
{
    if (steps())
        forward ? steps()->next() : steps()->previous();
}

bool zqAbstractApp::handleKeyPress(QKeyEvent*)
{
    return false;
}

bool zqAbstractApp::handleKeyRelease(QKeyEvent*)
{
    return false;
}

bool zqAbstractApp::setVisById(const QString&)
{
    return false;
}
