#pragma once

#include <QObject>

#include <atomic>

/// The tempo that the user set by hand; written by the settings, read by the music analysis.
class zqManualBpm : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled) { m_enabled = enabled; }
    float bpm() const { return m_bpm; }
    void setBpm(float bpm) { m_bpm = bpm; }

private:
    std::atomic<bool> m_enabled{false};
    std::atomic<float> m_bpm{60};
};
