#pragma once

#include <QBasicTimer>
#include <QSettings>

/// An INI file whose writes gather for a moment: a slider that moves doesn't rewrite the file at every step.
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
};
