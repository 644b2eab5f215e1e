#include "zqSliderHotkeyManager.h"

#include "zqShortcutManager.h"
#include "zqSliderManager.h"

static QString sliderTitle(const QString& id)
{
    const auto* sliders = findService<zqSliderManager>();
    const zqBaseSlider* slider = sliders ? sliders->findSlider(id) : nullptr;
    const QObject* control = slider ? slider->qmlObject() : nullptr;
    return control ? control->property("fullTitle").toString() : QString();
}

zqSliderHotkeyManager::zqSliderHotkeyManager(QObject* parent)
    : zqAbstractHotkeyManager(zqShortcutItem::SLIDER_TYPE, parent)
{
    for (const QString& type : {zqShortcutItem::SLIDER_TYPE, zqShortcutItem::SLIDER_VALUE_TYPE})
        findHotkeys()->setNamer(type, this, sliderTitle);
}

void zqSliderHotkeyManager::setShortcut(uint8_t number)
{
    setShortcut(zqShortcutManager::controlText(QString::number(number)));
}
