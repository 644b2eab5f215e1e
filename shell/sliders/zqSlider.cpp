#include "zqSlider.h"

#include "zqBeatPace.h"
#include "zqCore.h"
#include "zqMovingSettings.h"

#include <QCoreApplication>
#include <QDebug>
#include <qqml.h>

#include <algorithm>
#include <cmath>
#include <limits>

static constexpr int TickMs = 30;
/// Below it a range or a tempo counts as zero.
static constexpr double Least = 0.005;

void zqSlider::registerMetaTypes()
{
    qmlRegisterType<zqSlider>("Corvane", 1, 0, "ZqSliderObj");
    qmlRegisterUncreatableType<zqSlider>("Corvane", 1, 0, "ZqSliderBpmMode", "ZqSliderBpmMode enum can't be created");
}

zqSlider::zqSlider(QObject* parent)
    : zqBaseSlider(parent)
{
    m_timer.setInterval(TickMs);
    m_timer.setTimerType(Qt::PreciseTimer);
    connect(&m_timer, &QTimer::timeout, this, &zqSlider::updateBpmValue);
    connect(this, &zqSlider::isMappedChanged, this, &zqSlider::onIsMappedChanged);
    connect(this, &zqSlider::mappingDirModeChanged, this, [this] { m_isBack = false; });
    saveChanges();
}

QString zqSlider::linkKey(const char* name) const
{
    return "sliders/" + uniqueId() + '/' + name;
}

void zqSlider::saveChanges()
{
    const auto save = [this](const char* name) {
        return [this, name] {
            appSettings()->setValue(linkKey(name), property(name));
        };
    };
    connect(this, &zqSlider::isSecondsChanged, this, save("isSeconds"));
    connect(this, &zqSlider::minMappingChanged, this, save("minMapping"));
    connect(this, &zqSlider::maxMappingChanged, this, save("maxMapping"));
    connect(this, &zqSlider::mappingDirModeChanged, this, save("mappingDirMode"));
    connect(this, &zqSlider::beatsChanged, this, save("beats"));
    // A float would be written as binary data.
    connect(this, &zqSlider::secondsChanged, this,
        [this](float seconds) { appSettings()->setValue(linkKey("seconds"), double(seconds)); });
}

zqSlider* zqSlider::init(QObject* control)
{
    zqBaseSlider::init(control);
    if (!target() || !control->property("hasMapping").toBool())
        return this;
    if (uniqueId().isEmpty())
        qWarning() << "Important! Slider without uniqueId is found. Please attach uniqueId property"
                   << control->objectName();
    restoreLink();
    return this;
}

void zqSlider::restoreLink()
{
    const QSettings* settings = appSettings();
    const auto restore = [=](const char* name, double min, double max) {
        const QVariant stored = settings->value(linkKey(name));
        if (stored.isValid() && stored.toDouble() >= min && stored.toDouble() <= max)
            setProperty(name, stored);
    };
    set_isSeconds(settings->value(linkKey("isSeconds"), m_isSeconds).toBool());
    restore("minMapping", 0, 1);
    restore("maxMapping", 0, 1);
    restore("mappingDirMode", First, Last);
    restore("beats", 1, std::numeric_limits<int>::max());
    restore("seconds", std::numeric_limits<float>::min(), std::numeric_limits<float>::max());
}

void zqSlider::onIsMappedChanged(bool isMapped)
{
    if (!isMapped) {
        m_timer.stop();
        qApp->disconnect(this);
        zqMovingSettings::settle(this);
        return;
    }
    m_current = getSourceValue();
    m_timer.start();
    // The next start finds what the user had set, not where the link happened to be.
    connect(qApp, &QCoreApplication::aboutToQuit, this,
        [this, object = QPointer<zqPropertyObject>(target()), name = propertyName(), resting = sourceValue()] {
            set_isMapped(false);
            if (object)
                object->setProperty(name, resting);
        });
}

double zqSlider::stepFraction(double way) const
{
    if (m_isSeconds)
        return TickMs / 1000.0 / m_seconds;
    const zqMusicManager& music = *zqCore::instance()->musicManager();
    const double tempo = music.bestBpm();
    const double step = std::abs(tempo) < Least ? 0 : m_beats * TickMs / 1000.0 * tempo / 60;
    return step * zqBeatPace::correction(music, way, m_beats);
}

void zqSlider::updateBpmValue()
{
    const double scale = double(maximum()) - minimum();
    const double low = minimum() + scale * m_minMapping;
    const double high = minimum() + scale * m_maxMapping;
    const bool isDown = m_mappingDirMode == Reverse || (m_mappingDirMode == LeftRight && m_isBack);
    const double behind = isDown ? high - m_current : m_current - low;
    const double step = (high - low) * stepFraction(behind / (high - low));
    if (std::abs(high - low) < Least)
        m_current = high;
    else if (high > low && std::isfinite(step))
        move(low, high, step);
    // A program that is killed starts with what the user had set, too.
    zqMovingSettings::move(this, [this] { setSliderValue(float(m_current)); });
}

/// What goes beyond a handle counts for the next sweep, so that the sweeps stay with the beat.
void zqSlider::move(double low, double high, double step)
{
    const double range = high - low;
    switch (m_mappingDirMode) {
    case Repeat:
        m_current += step;
        if (m_current > high)
            m_current = low + std::fmod(m_current - low, range);
        break;
    case LeftRight:
        m_current = std::clamp(m_current, low, high) + (m_isBack ? -step : step);
        if (m_current < low) {
            m_current = 2 * low - m_current;
            m_isBack = false;
        } else if (m_current > high) {
            m_current = 2 * high - m_current;
            m_isBack = true;
        }
        break;
    case Reverse:
        m_current -= step;
        if (m_current < low)
            m_current = high - std::fmod(low - m_current, range);
        break;
    default:
        return;
    }
    m_current = std::clamp(m_current, low, high);
}
