#include "zqInfoSocial.h"

#include "zqInfoValues.h"
#include "zqNotificationManager.h"
#include "zqService.h"
#include "zqSocialServices.h"
#include "zqTools.h"

#include <qqml.h>

void zqInfoSocial::registerMetatypes()
{
    qmlRegisterUncreatableType<zqInfoSocial>(
        "Corvane", 1, 0, "ZqMetricsSearchType", "ZqMetricsSearchType enum can't be created");
    qmlRegisterAnonymousType<zqAbstractService>("Corvane", 1);
    qmlRegisterAnonymousType<zqRedditService>("Corvane", 1);
}

template <class Service> Service* zqInfoSocial::make()
{
    auto* service = new Service(this);
    follow(service);
    return service;
}

zqInfoSocial::zqInfoSocial(QObject* parent)
    : zqInfoAbstract(parent)
    , m_reddit(make<zqRedditService>())
{
    addCounters();
    QStringList names;
    for (const Counter& counter : m_counters)
        names.append(counter.name);
    updateCounters();
    setItems(names, Twitch);
    showCounter(Twitch);
    connect(this, &zqInfoSocial::currentIndexChanged, this, &zqInfoSocial::showCounter);
}

void zqInfoSocial::addCounters()
{
    auto* twitch = make<zqTwitchService>();
    auto* twitter = make<zqTwitterService>();
    auto* youtube = make<zqYoutubeService>();
    auto* gmail = make<zqGmailService>();
    const QString noYoutube = tr("Youtube is not authorized");
    m_counters = {
        {tr("Twitch"), "Twitch", tr("Twitch is not authorized"), twitch,
            [=] {
                return twitch->get_followersCount();
            }},
        {tr("Twitter"), "Twitter", tr("Twitter is not authorized"), twitter,
            [=] {
                return twitter->get_followers();
            }},
        {tr("Youtube Subscribers"), "youtube", noYoutube, youtube,
            [=] {
                return youtube->get_subscribersCount();
            }},
        {tr("Youtube Views"), "youtube", noYoutube, youtube,
            [=] {
                return youtube->get_viewCount();
            }},
        {tr("Gmail"), "Gmail", tr("Gmail is not authorized"), gmail,
            [=] {
                return gmail->get_unreadCount();
            }},
        {tr("Reddit"), "Reddit", tr("Reddit is not found"), m_reddit,
            [=] {
                return m_reddit->get_followersCount();
            }},
    };
}

bool zqInfoSocial::hasLogin(int counter) const
{
    return m_counters.at(size_t(counter)).service->hasLogin();
}

void zqInfoSocial::follow(zqSocialService* service)
{
    connect(service, &zqSocialService::countUpdated, this, [this, service] {
        if (service == shownService())
            update_errorText({});
        updateCounters();
    });
    connect(service, &zqAbstractService::isAuthorizedChanged, this, [this, service] {
        updateCounters();
        if (service == shownService())
            requestShown();
    });
    connect(service, &zqAbstractService::canceled, this,
        [this, service](const QString& reason) { tellTrouble(service, reason); });
}

void zqInfoSocial::tellTrouble(const zqSocialService* service, const QString& reason)
{
    const bool isUnknownName = service == m_reddit && !m_reddit->isReady();
    const QString text = isUnknownName ? tr("There is no subreddit \"%1\".").arg(m_reddit->get_subreddit()) : reason;
    if (text.isEmpty())
        return;
    if (service == shownService())
        update_errorText(text);
    if (auto* notifications = findService<zqNotificationManager>())
        notifications->showTrouble(text);
}

zqSocialService* zqInfoSocial::shownService() const
{
    return static_cast<zqSocialService*>(get_currentService());
}

void zqInfoSocial::activateImpl()
{
    for (const Counter& counter : m_counters)
        counter.service->checkAuth();
}

void zqInfoSocial::requestShown()
{
    if (get_active() && (shownService()->isReady() || !shownService()->hasLogin()))
        shownService()->requestCount();
}

void zqInfoSocial::showCounter(int index)
{
    for (int i = 0; i < int(m_counters.size()); ++i)
        cycle()->setEnabled(i, i == index);
    if (index < 0 || index >= int(m_counters.size()))
        return;
    zqSocialService* service = m_counters[size_t(index)].service;
    if (update_currentService(service))
        update_errorText({});
    update_contentTitle(service->get_title());
    requestShown();
}

/// An emblem whose number is on its way stands alone: no show should tell of a login that is only being restored.
void zqInfoSocial::updateCounters()
{
    for (int i = 0; i < int(m_counters.size()); ++i) {
        const Counter& counter = m_counters[size_t(i)];
        const int count = counter.count();
        if (count < 0 && !counter.service->isReady()) {
            cycle()->setInfo(i, QStringList(counter.message));
            continue;
        }
        const QString logo = zqTools::resourceDir() + "/images/logos/" + counter.logo + ".svg";
        cycle()->setInfo(i, QVariant::fromValue(zqCounterInfo{logo, count < 0 ? zqCounterInfo::NotYet : count}));
    }
}
