#include "Surroundings.h"

#include "Hands.h"
#include "WebStage.h"
#include "quarrixsimulation.h"
#include "zqAppCore.h"
#include "zqBaseAppManager.h"
#include "zqCastApp.h"
#include "zqGamesApp.h"
#include "zqHarpApp.h"
#include "zqLaserController.h"
#include "zqMidiOutput.h"

#include <QCoreApplication>
#include <QMetaEnum>
#include <QNetworkReply>

#include <csignal>
#include <sys/prctl.h>

static constexpr int MostControllers = 3;
static constexpr int LongestPressMs = 600;

void Companion::setupChildProcess()
{
    prctl(PR_SET_PDEATHSIG, SIGKILL);
}

Surroundings::Surroundings(quint16 webPort)
    : m_webPort(webPort)
{
    m_web.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    m_web.start(QCoreApplication::applicationDirPath() + "/webstage", {QString::number(webPort)});
}

Surroundings::~Surroundings()
{
    m_web.kill();
    m_web.waitForFinished();
}

void Surroundings::addCameras(zqPageTable& pages) const
{
    for (zqPageEntry& page : pages.pages) {
        if (page.name == "castApp")
            page.create = [bench = m_cameras](zqAppManager* parent) {
                return new zqCastApp(parent, new StandInCameras(bench));
            };
        if (page.name == "harpApp")
            page.create = [bench = m_cameras](zqAppManager* parent) {
                return new zqHarpApp(parent, new zqMidiOutput, new StandInCameras(bench));
            };
    }
}

void Surroundings::changeWeb(Chance& chance)
{
    const auto moods = QMetaEnum::fromType<WebStage::Mood>();
    const bool isWell = chance.any(2) == 1;
    const QByteArray order = chance.onceIn(8) ? "forget" : moods.key(isWell ? 0 : chance.any(moods.keyCount()));
    QNetworkReply* reply
        = m_network.get(QNetworkRequest(QString("http://127.0.0.1:%1/%2").arg(m_webPort).arg(order.toLower().data())));
    QObject::connect(reply, &QNetworkReply::finished, reply, &QObject::deleteLater);
}

void Surroundings::changeCameras(Chance& chance)
{
    m_cameras->count = chance.any(3);
    m_cameras->isReadable = !chance.onceIn(4);
    m_cameras->isSlow = chance.onceIn(4);
}

void Surroundings::useGamepad(Chance& chance)
{
    static constexpr zqGamepad::Button Buttons[] = {zqGamepad::Left, zqGamepad::Right, zqGamepad::Up, zqGamepad::Down,
        zqGamepad::A, zqGamepad::B, zqGamepad::X, zqGamepad::Y, zqGamepad::Start, zqGamepad::Select};
    auto* games = dynamic_cast<zqGamesApp*>(zqAppCore::instance()->appManager()->value("gamesApp").value<QObject*>());
    zqGamepad* gamepad = games->gameManager()->gamepad();
    const double stick = chance.any(201) / 100.0 - 1;
    if (chance.any(2))
        return emit gamepad->axisLeftXChanged(stick);
    if (chance.any(2))
        return emit gamepad->axisLeftYChanged(stick);
    const zqGamepad::Button button = chance.of(Buttons);
    emit gamepad->buttonPressed(button, true);
    QTimer::singleShot(
        chance.any(LongestPressMs), gamepad, [gamepad, button] { emit gamepad->buttonPressed(button, false); });
}

/// A stranger stays dark until the laser is switched on for it.
static void plugIn(const std::string& serialNumber)
{
    quarrix::simulation::plugIn(serialNumber);
    zqLaserController* laser = zqCore::instance()->laserController();
    laser->switchOff();
    laser->togglePlay();
}

void Surroundings::plugController(Chance& chance)
{
    const auto devices = quarrix::simulation::pluggedIn();
    if (devices.empty() || (int(devices.size()) < MostControllers && chance.any(2)))
        plugIn("SIM-" + std::to_string(chance.source()()));
    else if (chance.any(2))
        quarrix::simulation::pullOut(chance.of(devices));
    else
        chance.of(devices)->failNextSend();
}
