#pragma once

#include "zqArcadeEngine.h"
#include "zqLaserbeatsRecorder.h"
#include "zqLaserbeatsTrackEffect.h"
#include "zqLaserbeatsTrackPoint.h"

#include <array>

class zqHeardTrack;

/// Rules and picture of "Laserbeats". Everything goes by the time of the song that is heard.
class zqLaserbeatsVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqLaserbeatsVisualizer();

    /// Another song; it starts at once when one is playing.
    void setLevelIndex(int index) override;

    /// @name Keys, judged when they come. Main thread.
    void onPressedSpace(bool isPressed);
    void onPressedArrow(zqLaserbeatsNotes::TYPE type);
    void onPressedRecordKey(Qt::Key key, bool isPressed);

protected:
    using Point = zqLaserbeatsTrackPoint;
    struct Match
    {
        std::vector<Point> points; ///< in the order of time; none overlaps another
        int score = 0;
        int combo = 0; ///< good taps in a row
        Point* heldBar = nullptr;
        bool isSongWaiting = false; ///< since a pause
        float heardTime = 0, shownTime = 0; ///< of the song in the last frame, in seconds
        zqLaserbeatsAim aim;
        zqLaserbeatsRecorder recorder;
    } m_match;

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;
    void onGamePlay() override;
    void onGamePause() override;
    void onGameHide() override;

    const zqLaserbeatsSong& song() const { return LaserbeatsSongs[m_trackIndex]; }
    float songTime() const; ///< seconds, now
    float beatNow() const { return songTime() / song().timePerBeat(); }

private:
    using Points = std::vector<Point>;

    void addPoints();
    void hit(zqLaserbeatsNotes::TYPE type);
    Point* pointMeant(zqLaserbeatsNotes::TYPE type, float beat);
    bool takeBar();
    void releaseBar();
    void holdBar();
    void resumeSong();
    void end();

    bool isFast() const;
    float window() const;
    float distance(const Point& point, float beat) const;
    Points::iterator firstAfter(float beat);
    float railHeight(float beat);
    float pictureTime(float frameSeconds);
    void drawEffect(const zqLaserbeatsTime& time);
    void drawRail(float beat, float seconds);
    void drawPoints(float beat, float seconds);

    size_t m_trackIndex = 0;
    std::array<zqLaserbeatsNotes, std::size(LaserbeatsSongs)> m_notes;
    zqHeardTrack* m_track;
};
