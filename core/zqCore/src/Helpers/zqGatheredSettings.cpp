#include "zqGatheredSettings.h"

#include "zqDiskWatch.h"
#include "zqMovingSettings.h"
#include "zqSettingsFile.h"

#include <QCoreApplication>
#include <QThread>
#include <QTimerEvent>

/// Qt's own way to the disk loses a file when that is full, and holds up whoever reads a value meanwhile. No file can
/// lie below this one.
static const QString Nowhere = QStringLiteral("/dev/null/");
/// In memory alone, which all settings of one file share: the first has read it.
static const QString ReadKey = QStringLiteral("file/isRead");
static constexpr int WriterMs = 2000; ///< a disk that has to wake up takes that long
static constexpr int WindowMs = 20; ///< enough to hear of a full disk, and the window has to answer

zqGatheredSettings::zqGatheredSettings(const QString& path, QObject* parent)
    : QSettings(Nowhere + path, QSettings::IniFormat, parent)
    , m_path(path)
{
    m_writer.setMaxThreadCount(1);
    // Both have to outlive the last settings, which compare values when they end.
    zqDiskWatch::instance();
    QMetaType::hasRegisteredComparators(QMetaType::User);
    if (contains(ReadKey))
        m_written = values();
    else
        readFile();
    if (auto app = QCoreApplication::instance())
        connect(app, &QCoreApplication::aboutToQuit, this, &zqGatheredSettings::save);
}

void zqGatheredSettings::readFile()
{
    m_written = zqSettingsFile::read(m_path);
    for (auto value = m_written.cbegin(); value != m_written.cend(); ++value)
        setValue(value.key(), value.value());
    setValue(ReadKey, true);
    // What is left of a damaged file is written anew, even if that is nothing, or it would be reported at every start.
    if (zqDiskWatch::instance()->damagedFiles().contains(m_path))
        m_written.insert(ReadKey, false);
}

zqGatheredSettings::~zqGatheredSettings()
{
    saveNow();
}

QVariantMap zqGatheredSettings::values() const
{
    // Looks at the same memory, whatever group is open here.
    const QSettings all(fileName(), QSettings::IniFormat);
    QVariantMap values;
    for (const QString& key : all.allKeys()) {
        const QVariant value = all.value(zqMovingSettings::Resting + key, all.value(key));
        if (key != ReadKey && !key.startsWith(zqMovingSettings::Resting) && value.isValid())
            values.insert(key, value);
    }
    return values;
}

bool zqGatheredSettings::write(const QVariantMap& values, int turn) const
{
    const auto isLast = [=] {
        return turn == m_turn;
    };
    const bool isWritten = zqSettingsFile::write(m_path, values, isLast);
    // The last one tells how it went.
    return isLast() ? zqDiskWatch::instance()->report(m_path, isWritten) : isWritten;
}

bool zqGatheredSettings::save()
{
    return QThread::currentThread()->loopLevel() > 0 ? saveInTime() : saveNow();
}

bool zqGatheredSettings::saveNow()
{
    // Without memory for a thread, the other one never begins. Should it only be late, its values are too old by now.
    m_writer.waitForDone(WriterMs);
    const int turn = ++m_turn;
    if (m_isPendingWritten.exchange(false))
        m_written = m_pending;
    const QVariantMap now = values();
    if (now == m_written)
        return true;
    if (!write(now, turn))
        return false;
    m_written = now;
    return true;
}

/// What takes longer is written all the same: `zqDiskWatch` hears how it went.
bool zqGatheredSettings::saveInTime()
{
    m_writer.waitForDone(WindowMs);
    saveAside();
    return !m_writer.waitForDone(WindowMs) || m_isPendingWritten || m_pending == m_written;
}

void zqGatheredSettings::saveAside()
{
    if (m_writer.activeThreadCount() > 0)
        return;
    if (m_isPendingWritten.exchange(false))
        m_written = m_pending;
    m_pending = values();
    if (m_pending == m_written)
        m_timer.stop();
    else
        m_writer.start([this, turn = ++m_turn] { m_isPendingWritten = write(m_pending, turn); });
}

bool zqGatheredSettings::event(QEvent* event)
{
    const bool isOurs
        = event->type() == QEvent::Timer && static_cast<QTimerEvent*>(event)->timerId() == m_timer.timerId();
    if (isOurs)
        saveAside();
    // After a change the settings ask themselves to write; they ask anew only once they have tried.
    if (event->type() == QEvent::UpdateRequest && !m_timer.isActive())
        m_timer.start(GatheringMs, this);
    return isOurs || QSettings::event(event);
}
