#include "zqColorStyleSetup.h"

#include "zqAbstractApp.h"
#include "zqColorStyleFilter.h"
#include "zqColorStyleItem.h"
#include "zqCore.h"
#include "zqFilterFactory.h"
#include "zqFilterManager.h"
#include "zqFxManager.h"
#include "zqRandomGenerator.h"
#include "zqSettingsWrapper.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QCoreApplication>
#include <qqml.h>

#include <algorithm>

/// Pages that can be recoloured, in the order of their switches, and whether they are at first.
static constexpr struct
{
    const char* appId;
    bool isEnabledAtFirst;
} Pages[] = {
    {"visualizersApp", false},
    {"visAbstractApp", false},
    {"animationsApp", false},
    {"imagesApp", false},
    {"dancersApp", true},
    {"oscopeApp", true},
    {"gamesApp", false},
};

zqColorStyleSetup::zqColorStyleSetup(const QString& id, const QString& title, QObject* parent)
    : zqStoredObject(parent)
    , m_id(id)
    , m_title(title)
    , m_effectsModel(new zqCustomEffectModel(this))
    , m_model(new zqColorStyleModel(this))
{
    qmlRegisterAnonymousType<zqColorStyleItem>("Corvane", 1);
    qmlRegisterAnonymousType<zqColorStyleModel>("Corvane", 1);
    qmlRegisterAnonymousType<zqCustomEffectModel>("Corvane", 1);

    const QStringList effects = zqFilterFactory::instance()->colorizeFilterNames();
    m_effectsModel->append(effects);
    m_filter = std::make_unique<zqColorStyleFilter>(effects);

    store(
        "baseColor", id + "/baseColor", 0, [this] { updateColor(); }, 0);
    store("isRandomColor", id + "/isRandomColor", true, [this] { updateColor(); });
    connect(this, &zqColorStyleSetup::enabledStateChanged, this, &zqColorStyleSetup::updateFilter);
    connect(this, &zqColorStyleSetup::isActiveChanged, this, &zqColorStyleSetup::onActiveChanged);
    connect(zqCore::instance()->task(), &zqVisualizationTask::baseVisualizerChanged, this, &zqColorStyleSetup::update);
    // The output must not hold the filter when it goes, whatever else ends after this.
    connect(qApp, &QCoreApplication::aboutToQuit, this, [this] {
        disconnect(this, &zqColorStyleSetup::isActiveChanged, this, &zqColorStyleSetup::onActiveChanged);
        zqCore::instance()->filterManager()->forget(m_filter.get());
    });
    restore();
}

zqColorStyleSetup::~zqColorStyleSetup() = default;

void zqColorStyleSetup::init(const QVector<zqAbstractApp*>& pages, zqFxManager* effects)
{
    m_effects = effects;
    if (effects)
        connect(effects, &zqFxManager::isBlockedChanged, this, &zqColorStyleSetup::updateFilterState);
    for (const auto& entry : Pages) {
        const auto page = std::find_if(
            pages.begin(), pages.end(), [&](const zqAbstractApp* page) { return page->appId() == entry.appId; });
        if (page != pages.end())
            addPage(*page, entry.isEnabledAtFirst);
    }
    updateFilterState();
}

void zqColorStyleSetup::addPage(zqAbstractApp* page, bool isEnabledAtFirst)
{
    auto* item = new zqColorStyleItem(page, isEnabledAtFirst, this);
    m_model->append(item);
    connect(page, &zqAbstractApp::isActiveChanged, this, &zqColorStyleSetup::updateFilterState);
    connect(item, &zqColorStyleItem::enabledChanged, this, &zqColorStyleSetup::updateFilterState);
}

void zqColorStyleSetup::updateFilterState()
{
    const bool isBlocked = m_effects && m_effects->get_isBlocked();
    const auto& items = m_model->items();
    update_isActive(!isBlocked && std::any_of(items.begin(), items.end(), [](const zqColorStyleItem* item) {
        return item->get_enabled() && item->app()->get_isActive();
    }));
    update();
}

void zqColorStyleSetup::onActiveChanged(bool isActive)
{
    zqCore::instance()->filterManager()->setPreGlobalFilter(isActive ? m_filter.get() : nullptr);
}

void zqColorStyleSetup::update()
{
    updateColor();
    updateFilter();
}

void zqColorStyleSetup::updateColor()
{
    if (!m_isActive)
        return;
    constexpr int wheel = get_max_baseColor();
    const int position = m_isRandomColor ? zqRandomGenerator::instance()->generate(0, wheel) : m_baseColor;
    m_filter->set_hue(float(position) / wheel);
}

/// Another one of the allowed effects; the same again only when there is no other.
void zqColorStyleSetup::updateFilter()
{
    if (!m_isActive)
        return;
    const int current = m_filter->get_currentFilterIndex();
    QVector<int> rows;
    for (const QString& effect : m_effectsModel->enabledEffects())
        rows.append(m_effectsModel->indexOf(effect));
    if (rows.size() > 1)
        rows.removeOne(current);
    const int index = rows.isEmpty() ? -1 : rows[zqRandomGenerator::instance()->generate(0, rows.size() - 1)];
    qDebug() << "updateFilter" << index;
    m_filter->set_currentFilterIndex(index);
}

void zqColorStyleSetup::setEnabled(const QString& effect, bool checked)
{
    m_effectsModel->setEnabled(effect, checked);
    appSettings()->setValue(effectKey(effect), checked);
    emit enabledStateChanged();
}

void zqColorStyleSetup::setEnabledAll(bool checked)
{
    for (const QString& effect : m_effectsModel->effects())
        setEnabled(effect, checked);
}

void zqColorStyleSetup::restore(bool isReset)
{
    restoreStored(isReset);
    if (isReset) {
        setEnabledAll(true);
        return;
    }
    const QSettings* settings = appSettings();
    for (const QString& effect : m_effectsModel->effects())
        m_effectsModel->setEnabled(effect, settings->value(effectKey(effect), true).toBool());
}
