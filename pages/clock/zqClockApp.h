#pragma once

#include "zqAbstractApp.h"
#include "zqChronographApp.h"
#include "zqVisGroup.h"

/// The page of the clocks, and of a countdown and a stopwatch.
class zqClockApp : public zqAbstractApp
{
    Q_OBJECT
    /// Steps through the clocks; null in the chronograph's mode.
    Q_PROPERTY(zqVisManager* manager READ manager NOTIFY currentTypeChanged)
    Q_PROPERTY(zqVisGroup* clockGroup READ clockGroup CONSTANT)
    Q_PROPERTY(zqChronographApp* chronograph READ chronograph CONSTANT)
    /// Hours from 0 to 23 instead of 1 to 12; kept in the settings.
    ZQ_PROPERTY(bool, is24, true)
public:
    enum Type
    {
        Time,
        Chronograph
    };
    Q_ENUM(Type)
    ZQ_RANGE_PROPERTY(int, currentType, Time, Time, Chronograph)
public:
    static void registerMetaTypes();

    explicit zqClockApp(QObject* parent);

    zqVisManager* manager() const;
    zqVisGroup* clockGroup() const { return m_clockGroup; }
    zqChronographApp* chronograph() const { return m_chronograph; }

    std::vector<zqVisGroup*> playlistGroups() const override { return {m_clockGroup}; }
    zqManagerInterface* steps() override { return manager(); }
    zqVisualizeItem getVisItem(const QString& id) const override;
    void startApp() override { showMode(); }
    void stopApp() override { showMode(); }

public slots:
    bool setVisById(const QString& id) override;
    void resetSettings() override;

private:
    void addClocks();
    void showMode();
    void showClocksIfNothingRuns();

    zqVisGroup* m_clockGroup;
    zqChronographApp* m_chronograph;
};
