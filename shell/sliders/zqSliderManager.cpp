#include "zqSliderManager.h"

#include "zqSettingsWrapper.h"

#include <qqml.h>

#include <algorithm>

static const QString ManualSlidersKey = QStringLiteral("manualSliders");

zqSliderManager::zqSliderManager(QObject* parent)
    : QObject(parent)
    , m_manualSliderIds(appSettings()->value(ManualSlidersKey).toStringList())
{
    qmlRegisterAnonymousType<zqSliderManager>("Corvane", 1);
    connect(this, &zqSliderManager::manualSliderIdsChanged, this,
        [](const QStringList& ids) { appSettings()->setValue(ManualSlidersKey, ids); });
}

zqSlider* zqSliderManager::add(QObject* control)
{
    auto* slider = new zqSlider(this);
    slider->init(control);
    m_sliders.push_back(slider);
    connect(control, &QObject::destroyed, slider, [this, slider] {
        m_sliders.erase(std::find(m_sliders.begin(), m_sliders.end(), slider));
        slider->deleteLater();
    });
    if (m_isRestored && m_manualSliderIds.contains(slider->uniqueId()))
        emit requestAddSlider(control);
    return slider;
}

zqBaseSlider* zqSliderManager::findSlider(const QString& id) const
{
    const auto found = std::find_if(
        m_sliders.begin(), m_sliders.end(), [&](const zqSlider* slider) { return slider->uniqueId() == id; });
    return found == m_sliders.end() ? nullptr : *found;
}

bool zqSliderManager::addManual(const QString& sliderId)
{
    return !m_manualSliderIds.contains(sliderId) && update_manualSliderIds(m_manualSliderIds + QStringList{sliderId});
}

void zqSliderManager::removeManual(const QString& sliderId)
{
    QStringList ids = m_manualSliderIds;
    ids.removeOne(sliderId);
    update_manualSliderIds(ids);
}

void zqSliderManager::restoreSliders()
{
    m_isRestored = true;
    // A copy: whoever puts the sliders there may change the list.
    const QStringList ids = m_manualSliderIds;
    for (const QString& id : ids)
        if (const zqBaseSlider* slider = findSlider(id))
            emit requestAddSlider(slider->qmlObject());
}

void zqSliderManager::resetBpmLinks()
{
    for (zqSlider* slider : m_sliders)
        if (!slider->get_isSeconds())
            slider->set_isMapped(false);
}
