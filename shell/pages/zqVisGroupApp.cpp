#include "zqVisGroupApp.h"

#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqRandomDelegator.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>
#include <qqml.h>

zqVisGroupApp::zqVisGroupApp(
    const QString& appId, const QString& title, const std::vector<zqVisGroup*>& groups, QObject* parent)
    : zqAbstractApp(appId, title, parent)
    , m_visGroups(new zqVisGroupListModel(this))
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_randomDelegator(new zqRandomDelegator(this, this))
{
    qmlRegisterAnonymousType<zqVisGroup>("Corvane", 1);
    hasFxSupport = true;
    update_hasAutoMode(true);
    update_qml("qrc:/qml/ZqAppPlatformModule/ZqVisGroupApp.qml");

    connect(this, &zqVisGroupApp::hasEnabledItemsChanged, this, [this](bool has) {
        if (!has && m_autoPlayListener->playMode())
            m_autoPlayListener->playMode()->disableAutoplay();
    });
    connect(this, &zqVisGroupApp::currentIndexChanged, this, &zqVisGroupApp::onCurrentIndexChanged);
    connect(m_visGroups, &QAbstractItemModel::rowsInserted, this,
        [this](const QModelIndex&, int first, int last) { onVisGroupAdded(first, last); });

    m_visGroups->appendAll(groups);
}

void zqVisGroupApp::onVisGroupAdded(int first, int last)
{
    for (int row = first; row <= last; ++row) {
        zqVisGroup* group = m_visGroups->at(row);
        connect(group, &zqVisGroup::isAutoEnabledChanged, this, &zqVisGroupApp::update_hasEnabledState);
        if (!group->isInited())
            group->init();
    }
    update_hasEnabledState();

    const bool wasEmpty = last - first + 1 == m_visGroups->count();
    if (wasEmpty)
        showGroup(m_visGroups->first());
}

void zqVisGroupApp::update_hasEnabledState()
{
    const auto groups = m_visGroups->items();
    update_hasEnabledItems(
        std::any_of(groups.begin(), groups.end(), [](const zqVisGroup* group) { return group->get_isAutoEnabled(); }));
}

void zqVisGroupApp::onCurrentIndexChanged(int index)
{
    zqVisGroup* group = m_visGroups->at(index);
    if (!get_isActive() || !group || group == m_visGroup)
        return;
    qDebug() << "onCurrentIndexChanged" << group->get_title();
    const zqVisualizationTask::Step step(findService(&zqCore::task));
    if (m_visGroup)
        m_visGroup->set_isActive(false);
    showGroup(group);
    group->set_isActive(true);
}

void zqVisGroupApp::showGroup(zqVisGroup* group)
{
    if (m_visGroup == group)
        return;
    if (m_visGroup) {
        disconnect(m_visGroup, &zqVisGroup::contentTitleChanged, this, nullptr);
        disconnect(m_visGroup, &zqVisGroup::contentIconChanged, this, nullptr);
    }
    update_visGroup(group);

    update_contentIcon(group->get_contentIcon());
    update_contentTitle(group->get_contentTitle());
    connect(group, &zqVisGroup::contentTitleChanged, this, &zqVisGroupApp::update_contentTitle);
    connect(group, &zqVisGroup::contentIconChanged, this, &zqVisGroupApp::update_contentIcon);
}

void zqVisGroupApp::startApp()
{
    // The user may have chosen another group while the page was inactive.
    if (zqVisGroup* chosen = m_visGroups->at(get_currentIndex()))
        showGroup(chosen);
    if (m_visGroup)
        m_visGroup->set_isActive(true);
}

void zqVisGroupApp::stopApp()
{
    if (m_visGroup)
        m_visGroup->set_isActive(false);
}

void zqVisGroupApp::next()
{
    m_randomDelegator->nextAs(m_autoPlayListener->playMode());
}

void zqVisGroupApp::previous()
{
    m_randomDelegator->previous();
}

QStringList zqVisGroupApp::ids() const
{
    QStringList ids;
    for (const zqVisGroup* group : m_visGroups->items())
        ids.append(group->get_groupId());
    return ids;
}

bool zqVisGroupApp::isIgnoredInRandom(const QString& id) const
{
    const zqVisGroup* group = m_visGroups->byUid(id);
    return !group || !group->get_isAutoEnabled();
}

void zqVisGroupApp::setCurrentId(const QString& id)
{
    const int row = m_visGroups->indexOf(m_visGroups->byUid(id));
    if (row >= 0)
        set_currentIndex(row);
}

QString zqVisGroupApp::currentId() const
{
    return m_visGroup ? m_visGroup->get_groupId() : QString();
}

std::vector<zqVisGroup*> zqVisGroupApp::playlistGroups() const
{
    const auto& groups = m_visGroups->items();
    return {groups.begin(), groups.end()};
}

zqVisualizeItem zqVisGroupApp::getVisItem(const QString& id) const
{
    return m_visGroup ? m_visGroup->visualizers().value(id) : zqVisualizeItem();
}

bool zqVisGroupApp::setVisById(const QString& id)
{
    return m_visGroup && m_visGroup->setCurrentVisualizer(id);
}

void zqVisGroupApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    if (m_visGroup)
        m_visGroup->resetSettings();
}

bool zqVisGroupApp::handleKeyPress(QKeyEvent* event)
{
    if (event->key() != Qt::Key_Space || !m_visGroup)
        return false;
    // A key that is held is one click: more would leave the tick to chance.
    if (!event->isAutoRepeat())
        m_visGroup->manager()->toggleSelected();
    return true;
}
