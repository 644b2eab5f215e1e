#pragma once

#include "zqManagerInterface.h"
#include "zqMusicPlayer.h"
#include "zqOscilloscopeVisualizer.h"
#include "zqOutputHold.h"
#include "zqStoredObject.h"

#include <array>
#include <deque>

/// Plays two collections of oscilloscope music, and draws what is heard.
class zqOscope : public zqStoredObject, public zqManagerInterface
{
    Q_OBJECT
public:
    enum Mode
    {
        FirstArtist = 0,
        SecondArtist = 1,
        First = FirstArtist,
        Last = SecondArtist
    };
    Q_ENUM(Mode)

    explicit zqOscope(QObject* parent);

    /// The chosen collection, a `Mode`; kept in the settings.
    ZQ_RANGE_PROPERTY(int, mode, FirstArtist, First, Last)
    /// The page is on show.
    ZQ_PROPERTY(bool, isActive, false)
    /// Of the chosen collection.
    ZQ_READONLY_PROPERTY(zqMusicPlayer*, activeMusicPlayer, nullptr)

public slots:
    void setAutoAppMode(bool autoAppMode);
    void setSoundEnabled(bool isSoundEnabled);
    /// Autoplay's steps: another track, perhaps of the other collection, and back.
    void next() override;
    void previous() override;

private slots:
    void onActiveChanged(bool isActive);
    void onModeChanged(int mode);
    void onMusicPlayerStateChanged(int state);

private:
    void followSteps();
    zqMusicPlayer* createMusicPlayer(const QString& folderName);
    void draw(bool isDrawn);

    std::array<zqMusicPlayer*, Last + 1> m_players;
    zqOscilloscopeVisualizer m_visualizer;
    bool m_isAutoAppMode = false;
    std::deque<int> m_modeHistory; ///< of autoplay, newest last
    /// A quiet passage stays visible, and there is no input to choose.
    zqOutputHold m_hold{zqOutputHold::SoundInput | zqOutputHold::SoundGate};
};
