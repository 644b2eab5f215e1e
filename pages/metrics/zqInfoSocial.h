#pragma once

#include "zqInfoAbstract.h"

#include <functional>
#include <vector>

class zqAbstractService;
class zqRedditService;
class zqSocialService;

/// The user's counters on five networks, of which one is on show. They are the items to choose from.
class zqInfoSocial : public zqInfoAbstract
{
    Q_OBJECT
    /// The network of the counter on show.
    ZQ_READONLY_PROPERTY(zqAbstractService*, currentService, nullptr)
    /// Why that network didn't answer last time, in words for the user; empty while all is well.
    ZQ_READONLY_PROPERTY(QString, errorText, {})
    Q_PROPERTY(zqRedditService* reddit READ reddit CONSTANT)
public:
    enum ServiceType
    {
        Twitch,
        Twitter,
        Youtube,
        YoutubeViews,
        Gmail,
        Reddit
    };
    Q_ENUM(ServiceType)

    static void registerMetatypes();

    explicit zqInfoSocial(QObject* parent);

    zqRedditService* reddit() const { return m_reddit; }
    Q_INVOKABLE bool hasLogin(int counter) const;

private:
    struct Counter
    {
        QString name;
        QString logo;
        QString message; ///< in place of a number
        zqSocialService* service;
        std::function<int()> count;
    };
    void addCounters();
    /// A network's service, whose answers and troubles are heard.
    template <class Service> Service* make();
    void follow(zqSocialService* service);
    void tellTrouble(const zqSocialService* service, const QString& reason);
    void activateImpl() override;
    void refreshCounterImpl() override { requestShown(); }
    void requestShown();
    void showCounter(int index);
    void updateCounters();
    zqSocialService* shownService() const;

    zqRedditService* m_reddit;
    std::vector<Counter> m_counters; ///< by `ServiceType`
};
