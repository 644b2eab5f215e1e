#pragma once

#include "zqAbstractApp.h"
#include "zqManagerInterface.h"
#include "zqObjectListModel.h"
#include "zqRandomSupport.h"

#include <QElapsedTimer>
#include <QHash>
#include <QTimer>

class zqAutoPlayListener;
class zqCovidMetricsApp;
class zqCryptoApp;
class zqRandomDelegator;
class zqSocialApp;
class zqStockApp;
class zqVisGroup;

/// Live numbers from the web: a pandemic, crypto currencies, the user's own counters, shares. Each is a page of its own
/// within this one, and one of them is on show.
class zqMetricsApp : public zqAbstractApp, public zqManagerInterface, public zqRandomSupport
{
    Q_OBJECT
    Q_PROPERTY(zqObjectListModelBase* modes READ modes CONSTANT)
    /// Row of the mode on show.
    ZQ_RANGE_PROPERTY(int, mode, 0, 0, 3)
    Q_PROPERTY(zqCovidMetricsApp* covid READ covid CONSTANT)
    Q_PROPERTY(zqCryptoApp* crypto READ crypto CONSTANT)
    Q_PROPERTY(zqSocialApp* social READ social CONSTANT)
    Q_PROPERTY(zqStockApp* stock READ stock CONSTANT)
public:
    static void registerMetaTypes();

    explicit zqMetricsApp(QObject* parent);

    zqObjectListModelBase* modes() const { return m_modes; }
    zqCovidMetricsApp* covid() const { return m_covid; }
    zqCryptoApp* crypto() const { return m_crypto; }
    zqSocialApp* social() const { return m_social; }
    zqStockApp* stock() const { return m_stock; }

    std::vector<zqVisGroup*> playlistGroups() const override;
    zqVisualizeItem getVisItem(const QString& id) const override { return m_current->getVisItem(id); }
    zqManagerInterface* steps() override { return this; }
    /// False while autoplay passes by all modes: each for ten minutes after it had no numbers.
    bool hasShow() const override;
    void startApp() override;
    void stopApp() override;

public slots:
    bool setVisById(const QString& id) override { return m_current->setVisById(id); }
    void resetSettings() override;

    /// @name Steps through the modes
    void next() override;
    void previous() override;
    QStringList ids() const override;
    bool isIgnoredInRandom(const QString& id) const override;
    /// The mode takes a step of its own as well, unless this one goes back.
    void setCurrentId(const QString& id) override;
    QString currentId() const override { return m_current->appId(); }

private:
    /// Steps of autoplay that found no number.
    struct Misses
    {
        int inARow = 0;
        QElapsedTimer sinceLast;
    };

    void enableAutoplayOnce();
    void onModeChanged(int mode);
    void follow(zqAbstractApp* mode);
    bool isPassedBy(const zqAbstractApp* mode) const;
    void waitForNumber();
    void goOnWithoutNumber();

    zqCovidMetricsApp* m_covid;
    zqCryptoApp* m_crypto;
    zqSocialApp* m_social;
    zqStockApp* m_stock;
    zqObjectListModel<zqAbstractApp>* m_modes;
    zqAutoPlayListener* m_autoPlayListener;
    zqRandomDelegator* m_randomDelegator;
    zqAbstractApp* m_current = nullptr; ///< never null once constructed
    bool m_isGoingBack = false;
    QTimer m_patience; ///< of autoplay
    QHash<const zqAbstractApp*, Misses> m_misses;
};
