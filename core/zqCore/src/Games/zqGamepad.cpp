#include "zqGamepad.h"

#include <QGamepad>
#include <QGamepadManager>

#include <cmath>

static constexpr double DeadZone = 0.1;

static double withoutNoise(double value)
{
    return std::abs(value) < DeadZone ? 0 : value;
}

zqGamepad::zqGamepad(QObject* parent)
    : QObject(parent)
{
    // The manager polls for controllers as soon as it exists, so it waits until somebody plays.
    connect(this, &zqGamepad::isActiveChanged, this, &zqGamepad::connectDevice);
}

zqGamepad::~zqGamepad() = default;

void zqGamepad::connectDevice()
{
    m_device.reset();
    if (!m_isActive)
        return;

    QGamepadManager* manager = QGamepadManager::instance();
    connect(manager, &QGamepadManager::connectedGamepadsChanged, this, &zqGamepad::connectDevice, Qt::UniqueConnection);
    const QList<int> devices = manager->connectedGamepads();
    if (devices.isEmpty())
        return;

    m_device = std::make_unique<QGamepad>(devices.first());
    QGamepad* device = m_device.get();
    connect(device, &QGamepad::axisLeftXChanged, [this](double x) { emit axisLeftXChanged(withoutNoise(x)); });
    connect(device, &QGamepad::axisLeftYChanged, [this](double y) { emit axisLeftYChanged(-withoutNoise(y)); });
    connect(device, &QGamepad::axisRightXChanged, [this](double x) { emit axisRightXChanged(withoutNoise(x)); });
    connect(device, &QGamepad::axisRightYChanged, [this](double y) { emit axisRightYChanged(-withoutNoise(y)); });

    const auto forward = [this, device](void (QGamepad::*changed)(bool), Button button) {
        connect(device, changed, [this, button](bool pressed) { emit buttonPressed(button, pressed); });
    };
    forward(&QGamepad::buttonLeftChanged, Left);
    forward(&QGamepad::buttonRightChanged, Right);
    forward(&QGamepad::buttonUpChanged, Up);
    forward(&QGamepad::buttonDownChanged, Down);
    forward(&QGamepad::buttonAChanged, A);
    forward(&QGamepad::buttonBChanged, B);
    forward(&QGamepad::buttonXChanged, X);
    forward(&QGamepad::buttonYChanged, Y);
    forward(&QGamepad::buttonStartChanged, Start);
    forward(&QGamepad::buttonSelectChanged, Select);
}
