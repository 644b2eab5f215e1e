#include "zqGatheredSettings.h"

#include <QCoreApplication>
#include <QTimerEvent>

zqGatheredSettings::zqGatheredSettings(const QString& path, QObject* parent)
    : QSettings(path, QSettings::IniFormat, parent)
{
    setIniCodec("UTF-8");
    if (auto app = QCoreApplication::instance())
        connect(app, &QCoreApplication::aboutToQuit, this, &QSettings::sync);
}

bool zqGatheredSettings::event(QEvent* event)
{
    // The settings post this request to themselves after a change, and no second one until they were written.
    if (event->type() == QEvent::UpdateRequest) {
        m_timer.start(GatheringMs, this);
        return true;
    }
    if (event->type() == QEvent::Timer && static_cast<QTimerEvent*>(event)->timerId() == m_timer.timerId()) {
        m_timer.stop();
        sync();
        return true;
    }
    return QSettings::event(event);
}
