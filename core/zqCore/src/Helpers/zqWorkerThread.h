#pragma once

#include <QDebug>
#include <QThread>

/// A worker, a QObject, on a thread of its own, where everything may take its time. It waits there for devices that may
/// never answer: such a thread is left behind when its owner goes.
template <class Worker> class zqWorkerThread
{
public:
    /// Takes the worker over. The name is for the log, the patience for a thread that hangs at the end.
    zqWorkerThread(Worker* worker, const char* name, int patienceMs)
        : m_worker(worker)
        , m_name(name)
        , m_patienceMs(patienceMs)
    {
        m_worker->moveToThread(m_thread);
        QObject::connect(m_thread, &QThread::finished, m_worker, &QObject::deleteLater);
        m_thread->start();
    }
    ~zqWorkerThread()
    {
        m_thread->quit();
        if (m_thread->wait(m_patienceMs)) {
            delete m_thread;
            return;
        }
        qWarning() << m_name << "doesn't answer";
        QObject::connect(m_thread, &QThread::finished, m_thread, &QObject::deleteLater);
    }
    Q_DISABLE_COPY_MOVE(zqWorkerThread)

    /// For what the worker offers to other threads.
    Worker* operator->() const { return m_worker; }
    /// Does the job, a function of the worker, on its thread; any thread.
    template <class Job> void post(Job job) const
    {
        QMetaObject::invokeMethod(
            m_worker, [worker = m_worker, job] { job(worker); }, Qt::QueuedConnection);
    }

private:
    QThread* m_thread = new QThread;
    Worker* m_worker; ///< may be gone after this object, never before
    const char* m_name;
    int m_patienceMs;
};
