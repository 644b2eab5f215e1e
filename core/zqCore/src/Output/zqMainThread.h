#pragma once

#include <QCoreApplication>

#include <utility>

/// Leaves a job to the main thread. The output loops log and save this way: the disk may keep a line waiting, and a
/// beam must not wait with it.
template <class Job> void leaveToMainThread(Job&& job)
{
    QMetaObject::invokeMethod(QCoreApplication::instance(), std::forward<Job>(job), Qt::QueuedConnection);
}
