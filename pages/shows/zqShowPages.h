#pragma once

#include "zqVisGroupApp.h"

/// The pages of the shows that come with the program. Their folders are listed once, at the start; a file is read when
/// it plays.

/// Vector animations, one group for each folder of them, and laser shows and logos in a group of their own.
class zqAnimationsApp : public zqVisGroupApp
{
    Q_OBJECT
public:
    explicit zqAnimationsApp(QObject* parent);
};

/// Shows for beams in haze.
class zqBeamShowApp : public zqVisGroupApp
{
    Q_OBJECT
public:
    explicit zqBeamShowApp(QObject* parent);
};

class zqDancersApp : public zqVisGroupApp
{
    Q_OBJECT
public:
    explicit zqDancersApp(QObject* parent);
};

/// Whole shows with music of their own. Opening the page starts none: the user does.
class zqLasershowApp : public zqVisGroupApp
{
    Q_OBJECT
    /// Until a show has been started once.
    ZQ_READONLY_PROPERTY(bool, isFirstTime, true)
    Q_PROPERTY(QString creditsString READ creditsString CONSTANT)
public:
    explicit zqLasershowApp(QObject* parent);

    QString creditsString() const;

private:
    void onPlayingChanged(bool isPlaying);
};
