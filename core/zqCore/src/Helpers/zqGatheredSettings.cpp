#include "zqGatheredSettings.h"

#include <QCoreApplication>
#include <QTimerEvent>

zqGatheredSettings::zqGatheredSettings(const QString& path, QObject* parent)
    : QSettings(path, QSettings::IniFormat, parent)
    , m_twin(path, QSettings::IniFormat)
{
    m_twin.setIniCodec("UTF-8");
    setIniCodec("UTF-8");
    m_writer.setMaxThreadCount(1);
    if (auto app = QCoreApplication::instance())
        connect(app, &QCoreApplication::aboutToQuit, this, &QSettings::sync);
}

bool zqGatheredSettings::event(QEvent* event)
{
    // The settings post this request to themselves after a change, and no second one until they write by themselves:
    // from then on the timer has to look.
    if (event->type() == QEvent::UpdateRequest) {
        m_timer.start(GatheringMs, this);
        return true;
    }
    if (event->type() == QEvent::Timer && static_cast<QTimerEvent*>(event)->timerId() == m_timer.timerId()) {
        m_writer.tryStart([this] { m_twin.sync(); }); // which writes nothing when nothing is pending
        return true;
    }
    return QSettings::event(event);
}
