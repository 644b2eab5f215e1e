#pragma once

#include "zqProperty.h"

#include <QObject>

#include <memory>

class QGamepad;

/// The first game controller found. Listens only while it is active.
class zqGamepad : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(bool, isActive, false)
public:
    enum Button
    {
        No = 0,
        Left = 1,
        Right = 2,
        Up = 4,
        Down = 8,
        A = 16,
        B = 32,
        X = 64,
        Y = 128,
        Start = 256,
        Select = 512,
        Others = 1024 ///< for a game's keys: all buttons that have none
    };
    Q_ENUM(Button)

    explicit zqGamepad(QObject* parent = nullptr);
    ~zqGamepad() override;

signals:
    /// Sticks, -1 to 1, up and right positive; 0 near the middle.
    void axisLeftXChanged(double value);
    void axisLeftYChanged(double value);
    void axisRightXChanged(double value);
    void axisRightYChanged(double value);
    void buttonPressed(zqGamepad::Button button, bool pressed);

private:
    void connectDevice();

    std::unique_ptr<QGamepad> m_device; ///< null while inactive or without a controller
};
