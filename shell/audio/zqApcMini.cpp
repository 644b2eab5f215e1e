#include "zqApcMini.h"

#include "zqMidiOutput.h"

#include <QCoreApplication>
#include <QDebug>
#include <QThread>

#include <algorithm>

static constexpr unsigned char NoteOn = 0x90;
static constexpr unsigned long PatienceMs = 5000;

zqApcMini::zqApcMini(zqMidiOutput* output, QObject* parent)
    : QObject(parent)
    , m_output(output)
    , m_thread(QThread::create([this] { run(); }))
{
    connect(m_output, &zqMidiOutput::portAboutToClose, this, &zqApcMini::stop, Qt::DirectConnection);
    connect(qApp, &QCoreApplication::aboutToQuit, this, &zqApcMini::finish);
}

zqApcMini::~zqApcMini()
{
    finish();
}

bool zqApcMini::isActive() const
{
    return m_output->isPortOpened();
}

void zqApcMini::setKeyColor(uint8_t key, KeyColor keyColor)
{
    {
        std::lock_guard lock(m_mutex);
        if (m_isFinished)
            return;
        const auto waiting
            = std::find_if(m_queue.begin(), m_queue.end(), [key](const Change& change) { return change.key == key; });
        // Frequent refreshes must not put the last pads off for ever.
        if (waiting != m_queue.end() && waiting->color == keyColor)
            return;
        if (waiting != m_queue.end())
            m_queue.erase(waiting);
        m_queue.push_back({key, keyColor});
    }
    m_wake.notify_all();
    if (!m_thread->isRunning())
        m_thread->start();
}

void zqApcMini::run()
{
    std::unique_lock lock(m_mutex);
    while (!m_isFinished) {
        if (m_queue.empty()) {
            m_wake.wait(lock);
            continue;
        }
        send(m_queue.front());
        m_queue.pop_front();
        m_wake.wait_for(lock, SendInterval, [this] { return m_isFinished; });
    }
}

void zqApcMini::send(Change change)
{
    m_output->sendMessage({NoteOn, change.key, change.color});
    if (change.color == Off)
        m_litKeys.erase(change.key);
    else
        m_litKeys.insert(change.key);
}

void zqApcMini::stop()
{
    std::lock_guard lock(m_mutex);
    // One that slips in before the port closes would light a pad for good.
    m_queue.clear();
    while (!m_litKeys.empty())
        send({*m_litKeys.begin(), Off});
}

/// The output may end before this object does.
void zqApcMini::finish()
{
    {
        std::lock_guard lock(m_mutex);
        if (std::exchange(m_isFinished, true))
            return;
    }
    stop();
    m_wake.notify_all();
    if (!m_thread->wait(PatienceMs)) {
        qWarning() << "~zqApcMini"
                   << "Worker thread wasn't finished";
        // Deleting a running thread ends the program on the spot.
        [[maybe_unused]] const auto* abandoned = m_thread.release();
    }
}
