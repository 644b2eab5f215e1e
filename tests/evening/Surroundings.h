#pragma once

#include "Chance.h"
#include "StandInCameras.h"
#include "zqAppManager.h"

#include <QNetworkAccessManager>
#include <QProcess>

/// A program that ends with this one, however this one ends.
class Companion : public QProcess
{
protected:
    void setupChildProcess() override;
};

/// What lies outside the program and may fail it: the web, the cameras, the gamepad, the projectors.
class Surroundings
{
public:
    /// The web's services answer at that port. They run in a program of their own, or their work would be ours.
    explicit Surroundings(quint16 webPort);
    ~Surroundings();

    /// Gives the pages that look through cameras some that are there.
    void addCameras(zqPageTable& pages) const;

    /// @name Deeds
    void changeWeb(Chance& chance);
    void changeCameras(Chance& chance);
    static void useGamepad(Chance& chance);
    static void plugController(Chance& chance);

private:
    const quint16 m_webPort;
    Companion m_web;
    QNetworkAccessManager m_network;
    std::shared_ptr<CameraBench> m_cameras = std::make_shared<CameraBench>();
};
