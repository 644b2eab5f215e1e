#pragma once

#include "zqSoundInterface.h"

#include <QTimer>

/// Silence in place of a sound input: keeps the blocks coming.
class zqSoundStubDevice : public zqSoundInterface
{
    Q_OBJECT
public:
    explicit zqSoundStubDevice(QObject* parent = nullptr);

    void start();
    virtual void stop();

private:
    QTimer m_timer;
};
