#include "zqGamepad.h"

#include <QGamepad>
#include <QGamepadManager>
#include <QTimer>

#include <cmath>
#include <utility>

static constexpr double DeadZone = 0.1;
static constexpr int AfterStartMs = 4000; ///< the window stands and its pages are built

namespace {
struct PadButton
{
    zqGamepad::Button button;
    void (QGamepad::*changed)(bool);
    bool (QGamepad::*isPressed)() const;
};
} // namespace
static constexpr PadButton PadButtons[] = {
    {zqGamepad::Left, &QGamepad::buttonLeftChanged, &QGamepad::buttonLeft},
    {zqGamepad::Right, &QGamepad::buttonRightChanged, &QGamepad::buttonRight},
    {zqGamepad::Up, &QGamepad::buttonUpChanged, &QGamepad::buttonUp},
    {zqGamepad::Down, &QGamepad::buttonDownChanged, &QGamepad::buttonDown},
    {zqGamepad::A, &QGamepad::buttonAChanged, &QGamepad::buttonA},
    {zqGamepad::B, &QGamepad::buttonBChanged, &QGamepad::buttonB},
    {zqGamepad::X, &QGamepad::buttonXChanged, &QGamepad::buttonX},
    {zqGamepad::Y, &QGamepad::buttonYChanged, &QGamepad::buttonY},
    {zqGamepad::Start, &QGamepad::buttonStartChanged, &QGamepad::buttonStart},
    {zqGamepad::Select, &QGamepad::buttonSelectChanged, &QGamepad::buttonSelect},
};

static double withoutNoise(double value)
{
    return std::abs(value) < DeadZone ? 0 : value;
}

zqGamepad::zqGamepad(QObject* parent)
    : QObject(parent)
{
    connect(this, &zqGamepad::isActiveChanged, this, &zqGamepad::connectDevice);
    // The manager begins with a look through all devices, for which the first player would have to wait. Then it sleeps
    // until one is plugged in.
    QTimer::singleShot(AfterStartMs, this, [] { QGamepadManager::instance(); });
}

zqGamepad::~zqGamepad() = default;

/// A controller that is pulled out, or that nobody listens to any more, takes its presses along: no release follows.
/// Another one that is plugged in begins it anew.
void zqGamepad::connectDevice()
{
    if (const auto before = std::exchange(m_device, nullptr)) {
        for (const auto stick : {&zqGamepad::axisLeftXChanged, &zqGamepad::axisLeftYChanged,
                 &zqGamepad::axisRightXChanged, &zqGamepad::axisRightYChanged})
            emit(this->*stick)(0);
        for (const PadButton& entry : PadButtons)
            if ((before.get()->*entry.isPressed)())
                emit buttonPressed(entry.button, false);
    }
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

    for (const PadButton& entry : PadButtons)
        connect(device, entry.changed,
            [this, button = entry.button](bool pressed) { emit buttonPressed(button, pressed); });
}
