#include "zqAutoApp.h"

#include "zqBaseAppManager.h"
#include "zqCore.h"
#include "zqFxManager.h"
#include "zqNotificationManager.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqVisGroupApp.h"
#include "zqVisualizationTask.h"

#include <qqml.h>

static const QString LastAppKey = QStringLiteral("autoApp/lastAppId");

zqAutoApp::zqAutoApp(QObject* parent)
    : zqAbstractApp("autoApp", tr("Autoplay"), parent)
    , m_model(new zqAppModel(this))
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_randomDelegator(new zqRandomDelegator(this, this))
{
    qmlRegisterAnonymousType<zqAutoApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqAppModel>("Corvane", 1);
    qmlRegisterAnonymousType<zqAutoPlay>("Corvane", 1);

    if (const zqPlayMode* mode = m_autoPlayListener->playMode()) {
        connect(mode, &zqPlayMode::modeChanged, this, &zqAutoApp::updateAppsIsAutoMode);
        connect(mode, &zqPlayMode::isPlayingChanged, this, &zqAutoApp::tellIfNothingPlays);
        connect(m_autoPlayListener->autoPlay(), &zqAutoPlay::isFxOnlyChanged, this, &zqAutoApp::updateAppsIsAutoMode);
    }

    connect(this, &zqAutoApp::currentIndexChanged, this,
        [this](int index) { appSettings()->setValue(LastAppKey, getId(index)); });
}

void zqAutoApp::init(zqBaseAppManager* manager)
{
    m_manager = manager;
    connect(manager, &zqBaseAppManager::currentAppChanged, this, &zqAutoApp::updateCurrentIndex);

    QVector<zqAbstractApp*> apps = manager->apps()->items();
    apps.removeAll(this);
    std::stable_sort(apps.begin(), apps.end(),
        [](const zqAbstractApp* a, const zqAbstractApp* b) { return a->get_order() < b->get_order(); });
    for (zqAbstractApp* app : qAsConst(apps))
        addPage(app);
    updateHasEnabledItems();

    activateIndex(m_model->indexById(appSettings()->value(LastAppKey).toString()), true, true);
}

void zqAutoApp::addPage(zqAbstractApp* app)
{
    if (!app->get_hasAutoMode())
        app->set_isAutoEnabled(false);
    connect(app, &zqAbstractApp::isAutoEnabledChanged, this, &zqAutoApp::updateHasEnabledItems);
    m_apps.append(app);
    m_model->append(app);
}

void zqAutoApp::updateHasEnabledItems()
{
    const auto isEnabled = [](const zqAbstractApp* app) {
        return app->get_isAutoEnabled();
    };
    const auto isDone = [](const zqAbstractApp* app) {
        return app->get_isAutoEnabled() || !app->get_hasAutoMode();
    };
    update_hasEnabledItems(std::any_of(m_apps.begin(), m_apps.end(), isEnabled));
    update_isAllEnabled(get_hasEnabledItems() && std::all_of(m_apps.begin(), m_apps.end(), isDone));
}

bool zqAutoApp::activateIndex(int index, bool forward, bool withSwitch)
{
    zqAbstractApp* app = m_apps.value(index);
    if (!app)
        return false;
    qDebug() << "Auto activateIndex" << app->title() << forward << withSwitch;
    if (!m_manager->setActiveApp(app))
        return false;
    if (withSwitch && get_isAutoEnabled())
        app->switchAuto(forward);
    update_currentIndex(index);
    return true;
}

void zqAutoApp::setCurrentIndex(int index)
{
    const zqAbstractApp* app = m_apps.value(index);
    if (!app) {
        qWarning() << "setCurrentIndex" << index;
        return;
    }
    if (!app->get_hasAutoMode() || !activateIndex(index, true, true))
        return;

    zqFxManager* effects = findService<zqFxManager>();
    if (effects && !get_isAutoEnabled())
        effects->nextIfRandom();
    m_autoPlayListener->stopForChoice();
}

void zqAutoApp::updateCurrentIndex(zqAbstractApp* app)
{
    const int index = m_model->indexOf(app);
    if (index >= 0)
        update_currentIndex(index);
    zqAutoPlay* autoPlay = m_autoPlayListener->autoPlay();
    if (!app || !autoPlay)
        return;
    autoPlay->endTyping();
    autoPlay->timer()->restart();
    // Autoplay never goes to such a page: the user did.
    if (!app->get_hasAutoMode())
        autoPlay->stopSteps();
}

/// The laser would stay as it is, and often dark.
void zqAutoApp::tellIfNothingPlays(bool isPlaying) const
{
    const zqAbstractApp* current = m_apps.value(get_currentIndex());
    if (!isPlaying || !current || m_autoPlayListener->autoPlay()->get_isFxOnly())
        return;
    const auto hasTick = [](const zqAbstractApp* app) {
        return app->get_isAutoEnabled() && app->hasShow();
    };
    // A show that was started by hand is followed by others.
    const auto* shows = qobject_cast<const zqVisGroupApp*>(current);
    const bool isShowOn = shows && shows->get_visGroup() && shows->get_visGroup()->manager()->get_isActive();
    const bool canStep = current->get_hasAutoMode() ? current->hasShow() : isShowOn;
    if (!canStep && std::none_of(m_apps.begin(), m_apps.end(), hasTick))
        zqNotificationManager::showToast(tr("Autoplay finds nothing to play here.\nTick the pages that it may visit"));
}

void zqAutoApp::startApp()
{
    activateIndex(get_currentIndex(), true, false);
    m_autoPlayListener->set_isActive(true);
}

void zqAutoApp::stopApp()
{
    m_autoPlayListener->set_isActive(false);
}

/// A step would end what goes on there. A page that autoplay never visits is left only by autoplay that was started
/// there: a step by hand is for what its user looks at.
bool zqAutoApp::isPageKept() const
{
    const zqAbstractApp* app = m_apps.value(get_currentIndex());
    return app && (!app->get_leaveWarning().isEmpty() || !(app->get_hasAutoMode() || app->get_isAutoMode()));
}

void zqAutoApp::next()
{
    if (isPageKept())
        return;
    m_randomDelegator->nextAs(m_autoPlayListener->playMode());
}

/// Pages that autoplay leaves stay at what they showed last. So the way back begins on the page on show: it hears of
/// the same step, goes back by one for its next visit, and only then makes room.
void zqAutoApp::previous()
{
    const auto step = std::make_shared<zqVisualizationTask::Step>(findService(&zqCore::task));
    const auto goBack = [this, step] {
        if (!isPageKept())
            m_randomDelegator->previous();
    };
    QMetaObject::invokeMethod(this, goBack, Qt::QueuedConnection);
}

QStringList zqAutoApp::ids() const
{
    QStringList ids;
    for (const zqAbstractApp* app : m_apps)
        ids.append(app->appId());
    return ids;
}

bool zqAutoApp::isItemValidForCycle(const zqAbstractApp* app, int index) const
{
    return app->get_isAutoEnabled() && index != get_currentIndex() && app->hasShow();
}

bool zqAutoApp::isIgnoredInRandom(const QString& id) const
{
    const int index = m_model->indexById(id);
    return index < 0 || !isItemValidForCycle(m_apps[index], index);
}

void zqAutoApp::setCurrentId(const QString& id)
{
    activateIndex(m_model->indexById(id), true, true);
}

QString zqAutoApp::getId(int index) const
{
    const zqAbstractApp* app = m_apps.value(index);
    return app ? app->appId() : QString();
}

void zqAutoApp::setEnabled(const QString& appId, bool enabled)
{
    qDebug() << "setEnabled" << appId << enabled;
    zqAbstractApp* app = m_apps.value(m_model->indexById(appId));
    if (app && app->get_hasAutoMode())
        app->set_isAutoEnabled(enabled);
}

void zqAutoApp::setEnabledAll(bool enabled)
{
    qDebug() << "setEnabledAll" << enabled;
    for (zqAbstractApp* app : qAsConst(m_apps))
        if (app->get_hasAutoMode())
            app->set_isAutoEnabled(enabled);
}

/// Autoplay that changes only effects moves no page: the news stay on show, and a match goes on.
void zqAutoApp::updateAppsIsAutoMode()
{
    const zqPlayMode* mode = m_autoPlayListener->playMode();
    const bool isMoving = mode && mode->get_isPlaying() && !m_autoPlayListener->autoPlay()->get_isFxOnly();
    const bool isAutoMode = get_isAutoEnabled() || isMoving;
    for (zqAbstractApp* app : qAsConst(m_apps))
        app->set_isAutoMode(isAutoMode);
}
