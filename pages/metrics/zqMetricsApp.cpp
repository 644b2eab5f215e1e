#include "zqMetricsApp.h"

#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqCovidMetricsApp.h"
#include "zqInfoSocial.h"
#include "zqPriceApps.h"
#include "zqRandomDelegator.h"
#include "zqService.h"
#include "zqSocialApp.h"
#include "zqVisualizationTask.h"

#include <QScopedValueRollback>

#include <algorithm>
#include <chrono>
#include <qqml.h>

using namespace std::chrono_literals;

/// Without internet an emblem would stand alone, and motionless, for a whole step.
static constexpr std::chrono::milliseconds Patience = 2s;
static constexpr std::chrono::milliseconds PassedBy = 10min;
static constexpr int MissesToPassBy = 2; ///< a single number may be missing where others are

void zqMetricsApp::registerMetaTypes()
{
    qmlRegisterAnonymousType<zqMetricsApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqCovidMetricsApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqCryptoApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqSocialApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqStockApp>("Corvane", 1);
    zqInfoSocial::registerMetatypes();
}

zqMetricsApp::zqMetricsApp(QObject* parent)
    : zqAbstractApp("metricsApp", tr("Metrics"), parent)
    , m_covid(new zqCovidMetricsApp(this))
    , m_crypto(new zqCryptoApp(this))
    , m_social(new zqSocialApp(this))
    , m_stock(new zqStockApp(this))
    , m_modes(new zqObjectListModel<zqAbstractApp>(this, "title", "appId"))
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_randomDelegator(new zqRandomDelegator(this, this))
{
    update_qml("qrc:/qml/ZqMetricsApp.qml");
    update_hasAutoMode(true);
    hasFxSupport = true;
    m_modes->appendAll(QVector<zqAbstractApp*>{m_covid, m_crypto, m_social, m_stock});
    enableAutoplayOnce();
    follow(m_covid);
    connect(this, &zqMetricsApp::modeChanged, this, &zqMetricsApp::onModeChanged);

    m_patience.setSingleShot(true);
    m_patience.setInterval(Patience);
    connect(&m_patience, &QTimer::timeout, this, &zqMetricsApp::goOnWithoutNumber);
    connect(m_autoPlayListener, &zqAutoPlayListener::isPlayingChanged, this, &zqMetricsApp::waitForNumber);
}

/// Autoplay visits what needs no login, until the user has chosen.
void zqMetricsApp::enableAutoplayOnce()
{
    for (zqAbstractApp* mode : std::initializer_list<zqAbstractApp*>{m_covid, m_crypto, m_stock})
        if (!mode->hasAutoEnabledSaved())
            mode->set_isAutoEnabled(true);
}

void zqMetricsApp::follow(zqAbstractApp* mode)
{
    m_current = mode;
    update_contentIcon(mode->get_contentIcon());
    update_contentTitle(mode->get_contentTitle());
    connect(mode, &zqAbstractApp::contentIconChanged, this, &zqMetricsApp::update_contentIcon);
    connect(mode, &zqAbstractApp::contentTitleChanged, this, &zqMetricsApp::update_contentTitle);
}

bool zqMetricsApp::isPassedBy(const zqAbstractApp* mode) const
{
    const Misses misses = m_misses.value(mode);
    return misses.inARow >= MissesToPassBy && !misses.sinceLast.hasExpired(PassedBy.count());
}

bool zqMetricsApp::hasShow() const
{
    QVector<const zqAbstractApp*> visited;
    for (const zqAbstractApp* mode : m_modes->items())
        if (mode->get_isAutoEnabled())
            visited.append(mode);
    if (visited.isEmpty())
        visited.append(m_current); // it stays
    return !std::all_of(visited.begin(), visited.end(), [this](const zqAbstractApp* mode) { return isPassedBy(mode); });
}

void zqMetricsApp::waitForNumber()
{
    if (m_autoPlayListener->get_isPlaying())
        m_patience.start();
    else
        m_patience.stop();
}

void zqMetricsApp::goOnWithoutNumber()
{
    if (m_current->hasShow()) {
        m_misses.remove(m_current);
        return;
    }
    zqAutoPlay* autoPlay = m_autoPlayListener->autoPlay();
    if (!hasShow() || autoPlay->get_isFxOnly())
        return;
    Misses& misses = m_misses[m_current];
    misses.inARow++;
    misses.sinceLast.start();
    autoPlay->timer()->endStep();
}

void zqMetricsApp::onModeChanged(int mode)
{
    const zqVisualizationTask::Step step(findService(&zqCore::task));
    m_current->disconnect(this);
    m_current->set_isActive(false);
    follow(m_modes->at(mode));
    m_current->set_isActive(get_isActive());
}

std::vector<zqVisGroup*> zqMetricsApp::playlistGroups() const
{
    std::vector<zqVisGroup*> groups;
    for (const zqVisGroupApp* mode : std::initializer_list<const zqVisGroupApp*>{m_covid, m_crypto, m_stock})
        groups.push_back(mode->get_visGroup());
    return groups;
}

void zqMetricsApp::startApp()
{
    m_current->set_isActive(true);
    m_autoPlayListener->set_isActive(true);
}

void zqMetricsApp::stopApp()
{
    m_current->set_isActive(false);
    m_autoPlayListener->set_isActive(false);
}

void zqMetricsApp::resetSettings()
{
    for (zqAbstractApp* mode : m_modes->items())
        mode->resetSettings();
}

void zqMetricsApp::next()
{
    m_randomDelegator->nextAs(m_autoPlayListener->playMode());
}

/// The counter on show goes back by one, also for its next visit; the mode before comes back as it was left.
void zqMetricsApp::previous()
{
    const zqVisualizationTask::Step step(findService(&zqCore::task));
    m_current->switchAuto(false);
    const QScopedValueRollback<bool> back(m_isGoingBack, true);
    m_randomDelegator->previous();
}

QStringList zqMetricsApp::ids() const
{
    QStringList ids;
    for (const zqAbstractApp* mode : m_modes->items())
        ids.append(mode->appId());
    return ids;
}

bool zqMetricsApp::isIgnoredInRandom(const QString& id) const
{
    const zqAbstractApp* mode = m_modes->byUid(id);
    return !mode || !mode->get_isAutoEnabled() || (isPassedBy(mode) && hasShow());
}

void zqMetricsApp::setCurrentId(const QString& id)
{
    zqAbstractApp* mode = m_modes->byUid(id);
    if (!mode)
        return;
    set_mode(m_modes->indexOf(mode));
    if (!m_isGoingBack)
        mode->switchAuto(true);
    waitForNumber();
}
