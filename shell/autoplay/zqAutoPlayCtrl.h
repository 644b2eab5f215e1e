#pragma once

#include "zqAutoPlay.h"

/// Holder of the program's one autoplay.
class zqAutoPlayCtrl : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqAutoPlay* global READ global CONSTANT)
    Q_PROPERTY(zqPlayMode* playMode READ playMode CONSTANT)
public:
    explicit zqAutoPlayCtrl(QObject* parent);

    zqAutoPlay* global() const { return m_global; }
    zqPlayMode* playMode() const { return m_global->playMode(); }

private:
    zqAutoPlay* m_global;
};
