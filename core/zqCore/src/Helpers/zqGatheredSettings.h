#pragma once

#include <QBasicTimer>
#include <QSettings>
#include <QThreadPool>

/// An INI file whose writes gather for a moment: a slider that moves doesn't rewrite the file at every step.
/// Another thread writes them, as a disk can take its time.
/// Values are readable at once; what is pending reaches the disk at `sync`, at quit and in the destructor.
class zqGatheredSettings : public QSettings
{
    Q_OBJECT
public:
    static constexpr int GatheringMs = 300;

    explicit zqGatheredSettings(const QString& path, QObject* parent = nullptr);

protected:
    bool event(QEvent* event) override;

private:
    QBasicTimer m_timer;
    /// For the other thread. All settings of one file share what is pending, so these can write it.
    QSettings m_twin;
    QThreadPool m_writer; ///< of one thread; the last member, so that it ends first
};
