#pragma once

#include "zqAbstractApp.h"
#include "zqFontControl.h"
#include "zqManagerInterface.h"

#include <memory>
#include <vector>

class zqAutoPlayListener;
class zqFeedVisualizer;
class zqInfoAbstract;
class zqPlayMode;

/// Base of the pages that draw what services have to tell: one of them is on show, and steps go through its items. A
/// page adds its services in its constructor:
///     addService(m_news);
class zqBaseInfoApp : public zqAbstractApp, public zqManagerInterface
{
    Q_OBJECT
    /// The items of the service on show, and the row of the current one.
    ZQ_READONLY_PROPERTY(QStringList, model, {})
    ZQ_PROPERTY(int, itemCurrentIndex, 0)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    Q_PROPERTY(zqFontControl* fontCtrl READ fontCtrl CONSTANT)
public:
    zqBaseInfoApp(const QString& id, const QString& title, QObject* parent);
    ~zqBaseInfoApp() override;

    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }
    zqFontControl* fontCtrl() const { return m_fontCtrl; }

    zqManagerInterface* steps() override { return this; }
    void startApp() override;
    void stopApp() override;

public slots:
    void resetSettings() override;

    /// @name Steps through the items
    void next() override;
    void previous() override;
    void nextInSequence() override;
    void previousInSequence() override;

protected:
    /// Services are numbered from 0 as they are added; the first one is on show at the start.
    void addService(zqInfoAbstract* service);
    /// Only the service on show is active, and only while the page is.
    void showService(int number);
    /// Whether `next` takes any item instead of the next one.
    virtual bool isNextRandom(const zqPlayMode* mode) const;

private:
    void connectParts();
    zqInfoAbstract* shownService() const;
    void followService();
    void nextAtRandom();
    void endStep(int indexBefore) const;

    std::vector<zqInfoAbstract*> m_services;
    int m_shown = 0;
    zqAutoPlayListener* m_autoPlayListener;
    zqFontControl* m_fontCtrl;
    std::unique_ptr<zqFeedVisualizer> m_visualizer;
};
