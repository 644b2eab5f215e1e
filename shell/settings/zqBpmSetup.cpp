#include "zqBpmSetup.h"

#include "zqCore.h"
#include "zqManualBpm.h"
#include "zqManualBpmBeat.h"
#include "zqMusicManager.h"

#include <algorithm>

static constexpr int RefreshMs = 333;
static constexpr int TapLifeMs = 5000;
static constexpr int TapBounceMs = 150; ///< nobody taps faster, but a double click does
static constexpr int Quarters = 4;
static constexpr float MsPerMinute = 60000;

zqBpmSetup::zqBpmSetup(QObject* parent)
    : zqStoredObject(parent)
    , m_music(zqCore::instance()->musicManager())
{
    m_clock.start();
    store("isManualBpm", "bpm/isManualBpm", false);
    store("manualBpm", "bpm/manualBpm2", 120, {}, 0);
    store(
        "bpmModifier", "bpm/bpmModifier", 100, [this] { m_music->setBpmModifier(m_bpmModifier / 100.0f); }, 100);

    connect(this, &zqBpmSetup::isManualBpmChanged, this, &zqBpmSetup::onIsManualBpmChanged);
    connect(this, &zqBpmSetup::bpmChanged, this, [this](float bpm) {
        if (m_isManualBpm)
            m_music->manualBpm()->setBpm(bpm);
    });
    connect(m_music, &zqMusicManager::beatDetected, this, &zqBpmSetup::nextCycle);
    connect(&m_refreshTimer, &QTimer::timeout, this, &zqBpmSetup::updateBpmValue);

    restore();
    m_refreshTimer.start(RefreshMs);
}

void zqBpmSetup::onIsManualBpmChanged(bool isEnabled)
{
    m_music->manualBpm()->setEnabled(isEnabled);
    if (isEnabled) {
        m_music->manualBpm()->setBpm(m_manualBpm);
        update_bpm(m_manualBpm);
        m_music->manualBpmBeat()->start();
    } else {
        m_music->manualBpmBeat()->stop();
        clearTaps();
    }
    updateBpmValue();
}

bool zqBpmSetup::set_manualBpm(float bpm)
{
    if (!zqProperty::isInRange("set_manualBpm", bpm, MinManualBpm, MaxManualBpm))
        return false;
    const bool isChanged = update_manualBpm(bpm);
    // Also for the old value: the taps may have led away from it.
    clearTaps();
    update_bpm(bpm);
    return isChanged;
}

void zqBpmSetup::updateBpmValue()
{
    if (!m_isManualBpm) {
        update_bpm(m_music->bestBpm());
        return;
    }
    update_isTapBpm(!m_taps.empty() && m_taps.back() >= now() - TapLifeMs);
    const float tapped = calculateAverageTapBpm();
    if (tapped > 0)
        update_bpm(tapped);
}

void zqBpmSetup::tap()
{
    removeOutdatedTaps();
    if (m_taps.empty() || now() - m_taps.back() >= TapBounceMs)
        m_taps.push_back(now());
    update_isTapBpm(true);
}

void zqBpmSetup::clearTaps()
{
    m_taps.clear();
    update_isTapBpm(false);
}

void zqBpmSetup::removeOutdatedTaps()
{
    const qint64 oldest = now() - TapLifeMs;
    m_taps.erase(m_taps.begin(), std::lower_bound(m_taps.begin(), m_taps.end(), oldest));
}

float zqBpmSetup::calculateAverageTapBpm() const
{
    if (m_taps.size() < 2)
        return 0;
    return std::min(MaxManualBpm, MsPerMinute * (m_taps.size() - 1) / (m_taps.back() - m_taps.front()));
}

void zqBpmSetup::nextCycle()
{
    update_cycle((m_cycle + 1) % Quarters);
}

void zqBpmSetup::resync()
{
    if (m_isManualBpm)
        m_music->manualBpmBeat()->restart();
    update_cycle(0);
}
