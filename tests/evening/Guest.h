#pragma once

#include "Answers.h"
#include "Hands.h"
#include "Surroundings.h"
#include "Tour.h"

#include <atomic>

class zqVisGroup;

/// Somebody at the controls who never rests: goes through all content while autoplay runs, and meanwhile presses,
/// draws, types, plays, plugs in and pulls out whatever comes to hand.
class Guest : public QObject
{
public:
    /// In `folder` lies what the guest brought along: the music and the files to import.
    Guest(unsigned seed, const QString& folder, Surroundings& surroundings);

    void start();
    /// What it did last; for reports from any thread.
    const std::atomic<const char*>& deed() const { return m_deed; }
    const Tour& tour() const { return m_tour; }

private:
    struct Deed
    {
        const char* name;
        int weight; ///< how often, compared with the others
        void (Guest::*act)();
    };
    static const std::vector<Deed> Deeds;

    void act();
    void goOn();
    void keepPlaying();

    /// @name Deeds
    void clickAnywhere() { m_hands.clickAnywhere(); }
    void useControl() { m_hands.useControl(); }
    void beginStroke() { m_hands.beginStroke(); }
    void pressKey() { m_hands.pressKey(); }
    void holdKey() { m_hands.holdKey(); }
    void useGamepad() { Surroundings::useGamepad(m_chance); }
    void plugController() { Surroundings::plugController(m_chance); }
    void changeWeb() { m_surroundings.changeWeb(m_chance); }
    void changeCameras() { m_surroundings.changeCameras(m_chance); }
    void changePage();
    void changeEffect();
    void changeSetting();
    void bindHotkey();
    void resizeWindow();
    void switchLaser();
    void makePlaylist();

    void turn(QObject* object);
    zqVisGroup* anyGroup();

    Chance m_chance;
    Surroundings& m_surroundings;
    const QString m_folder;
    Answers m_answers;
    Hands m_hands{m_chance};
    Tour m_tour{m_chance};
    std::atomic<const char*> m_deed{"start"};
    QTimer m_deedTimer;
    QTimer m_tourTimer;
    QTimer m_hostTimer;
};
