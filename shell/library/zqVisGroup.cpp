#include "zqVisGroup.h"

#include "zqApcMiniController.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqVisImporter.h"

#include <qqml.h>

static QString groupEnabledKey(const QString& groupId)
{
    return groupId + "/isAutoEnabled";
}

void zqVisGroup::registerMetaTypes()
{
    zqVisManager::registerMetaTypes();
}

zqVisGroup::zqVisGroup(const QString& id, QObject* parent, bool isAutoEnabled)
    : zqPropertyObject(parent)
    , m_importer(new zqVisImporter(this, this))
    , m_manager(new zqVisManager(id, this))
{
    qmlRegisterAnonymousType<zqVisManager>("Corvane", 1);
    m_groupId = id;
    m_isAutoEnabled = isAutoEnabled;
    m_icon = m_manager->get_icon();
    connectParts();
}

void zqVisGroup::connectParts()
{
    connect(this, &zqVisGroup::titleChanged, m_manager, &zqVisManager::update_title);
    connect(this, &zqVisGroup::isActiveChanged, this, &zqVisGroup::onActiveChanged);
    if (auto* pads = findService<zqApcMiniController>())
        connect(this, &zqVisGroup::isActiveChanged, pads, [this, pads](bool active) {
            if (m_manager->get_isAllowNullVis()) // a draft stands beside a page, which has the pads
                pads->set_isActiveVis(active);
        });

    connect(m_manager, &zqVisManager::iconChanged, this, &zqVisGroup::update_icon);
    connect(m_manager, &zqVisManager::contentTitleChanged, this, &zqVisGroup::update_contentTitle);
    connect(m_manager, &zqVisManager::contentIconChanged, this, &zqVisGroup::update_contentIcon);
    connect(m_manager, &zqVisManager::visualizerRemoved, this, &zqVisGroup::visualizerRemoved);
    connect(m_manager, &zqVisManager::currentVisualizerIndexChanged, this, &zqVisGroup::currentVisualizerChanged);
}

QObject* zqVisGroup::importerObject() const
{
    return m_importer;
}

void zqVisGroup::init()
{
    if (m_isInited) {
        qWarning() << "Group is already inited: " << get_groupId();
        return;
    }
    initSubmanager();
    m_manager->restoreLastVis();

    QSettings* settings = appSettings();
    update_isAutoEnabled(settings->value(groupEnabledKey(get_groupId()), get_isAutoEnabled()).toBool());
    connect(this, &zqVisGroup::isAutoEnabledChanged, this,
        [this, settings](bool enabled) { settings->setValue(groupEnabledKey(get_groupId()), enabled); });
    m_isInited = true;
}

void zqVisGroup::onActiveChanged(bool active)
{
    if (!active || m_isManagerHandled)
        m_manager->setActive(active);
}

void zqVisGroup::setHandleManagerActiveState(bool isHandled)
{
    m_isManagerHandled = isHandled;
    if (isHandled && get_isActive())
        m_manager->setActive(true);
}

bool zqVisGroup::addVisualizer(const zqVisualizeItem& item, bool withSort)
{
    return m_manager->addVisualizer(item, withSort);
}

bool zqVisGroup::setCurrentVisualizer(const QString& visualizerId)
{
    const bool isKnown = visualizers().contains(visualizerId);
    m_manager->setCurrentVisualizer(visualizerId);
    return isKnown;
}

bool zqVisGroup::removeVisualizer(const QString& visualizerId)
{
    return visualizers().contains(visualizerId) && m_manager->removeVisualizer(visualizerId);
}
