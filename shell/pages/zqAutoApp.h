#pragma once

#include "zqAbstractApp.h"
#include "zqAppModel.h"
#include "zqAutoPlayListener.h"
#include "zqManagerInterface.h"
#include "zqRandomDelegator.h"
#include "zqRandomSupport.h"

class zqBaseAppManager;

/// The page whose items are the other pages: autoplay goes from one to the next among those the user ticked, unless the
/// user has opened a list to play.
class zqAutoApp : public zqAbstractApp, public zqManagerInterface, public zqRandomSupport
{
    Q_OBJECT
    Q_PROPERTY(zqAppModel* model READ model CONSTANT)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    Q_PROPERTY(zqRandomDelegator* randomDelegator READ randomDelegator CONSTANT)
    /// Row of the page on show.
    ZQ_READONLY_PROPERTY(int, currentIndex, 0)
    /// Whether any page is ticked.
    ZQ_READONLY_PROPERTY(bool, hasEnabledItems, false)
    ZQ_READONLY_PROPERTY(bool, isAllEnabled, false)
public:
    explicit zqAutoApp(QObject* parent);

    zqAppModel* model() const { return m_model; }
    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }
    zqRandomDelegator* randomDelegator() const { return m_randomDelegator; }

    /// Takes the pages over and shows the one that was shown last; once, after all pages exist.
    void init(zqBaseAppManager* manager);
    /// Shows the page. With a switch it also moves on within its items, if this page's own `isAutoEnabled` is set.
    /// False when there is no such page, or the user stays on the one on show.
    bool activateIndex(int index, bool forward, bool withSwitch);
    bool isItemValidForCycle(const zqAbstractApp* app, int index) const;
    void updateAppsIsAutoMode();

    void startApp() override;
    void stopApp() override;

public slots:
    /// The user chose a row: autoplay leaves its random order, and a random effect changes.
    void setCurrentIndex(int index);
    void setEnabled(const QString& appId, bool enabled);
    void setEnabledAll(bool enabled);
    /// Empty for a row that does not exist.
    QString getId(int index) const;
    void updateCurrentIndex(zqAbstractApp* app);

    void next() override;
    void previous() override;
    QStringList ids() const override;
    bool isIgnoredInRandom(const QString& id) const override;
    void setCurrentId(const QString& id) override;
    QString currentId() const override { return getId(get_currentIndex()); }

private:
    void addPage(zqAbstractApp* app);
    void updateHasEnabledItems();
    bool isPageKept() const;
    void tellIfNothingPlays(bool isPlaying) const;

    zqAppModel* m_model;
    zqAutoPlayListener* m_autoPlayListener;
    zqRandomDelegator* m_randomDelegator;
    zqBaseAppManager* m_manager = nullptr;
    QVector<zqAbstractApp*> m_apps; ///< in the order of the model
};
