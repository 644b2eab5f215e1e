#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

#include <QElapsedTimer>
#include <QTimer>

#include <vector>

class zqMusicManager;

/// The tempo of the show: detected, set by hand or tapped. Also the beat display, which steps through four quarters.
class zqBpmSetup : public zqStoredObject
{
    Q_OBJECT
    ZQ_PROPERTY(bool, isManualBpm, false)
    ZQ_PROPERTY(bool, isActive, false)
    /// Set by slider and number field; taps don't change it, but setting it ends them.
    Q_PROPERTY(float manualBpm READ get_manualBpm WRITE set_manualBpm NOTIFY manualBpmChanged)
    Q_PROPERTY(float min_manualBpm MEMBER MinManualBpm CONSTANT)
    Q_PROPERTY(float max_manualBpm MEMBER MaxManualBpm CONSTANT)
    ZQ_PROPERTY_BODY(float, manualBpm, 120)
private:
    /// The tempo that holds now.
    ZQ_READONLY_PROPERTY(float, bpm, 0)
    /// Speed of the detected tempo in per cent.
    ZQ_RANGE_PROPERTY(int, bpmModifier, 100, 1, 100)
    /// 0 to 3, one step a beat.
    ZQ_READONLY_PROPERTY(int, cycle, 0)
    /// Whether a tap came within the last seconds.
    ZQ_READONLY_PROPERTY(bool, isTapBpm, false)
public:
    static constexpr float MinManualBpm = 0;
    static constexpr float MaxManualBpm = 300;

    explicit zqBpmSetup(QObject* parent);

public slots:
    bool set_manualBpm(float bpm);
    void tap();
    /// The present moment is a downbeat.
    void resync();
    void restore(bool isReset = false) { restoreStored(isReset); }

    void updateBpmValue();

protected:
    /// Milliseconds on a clock that never goes back.
    virtual qint64 now() const { return m_clock.elapsed(); }

private slots:
    void onIsManualBpmChanged(bool isEnabled);
    void nextCycle();

private:
    void clearTaps();
    void removeOutdatedTaps();
    /// 0 while the taps give no tempo.
    float calculateAverageTapBpm() const;

    zqMusicManager* m_music;
    QTimer m_refreshTimer;
    QElapsedTimer m_clock;
    std::vector<qint64> m_taps; ///< oldest first
};
