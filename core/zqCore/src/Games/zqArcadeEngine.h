#pragma once

#include "zqAbstractGameVisualizer.h"
#include "zqBodies.h"
#include "zqCaptions.h"
#include "zqDirections.h"
#include "zqGameKeys.h"
#include "zqMaths.h"
#include "zqRainbow.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"
#include "zqShader.h"
#include "zqVectorImages.h"

/// Base of the games in C++: a game is its rules and its picture.
///
/// The rules run inside `draw`, in equal steps of frame time and with the engine locked: no pause, hidden page or slow
/// frame needs a rule. What several games need lies in the headers that this one includes, and in zqGrid.h (boards) and
/// zqGameCamera.h.
class zqArcadeEngine : public zqAbstractGameVisualizer
{
    Q_OBJECT
public:
    /// The class's own name, as "Hail" of zqHailVisualizer.
    QString visualizerName() const override;

    bool isInPlay() const final;

    void prepare() final;
    void onShouldStart() final;
    void draw() final;
    void pressKey(int key, bool pressed) final { m_keys.press(key, pressed); }
    void moveX(double value) final { m_keys.moveStickX(float(value)); }
    void moveY(double value) final { m_keys.moveStickY(float(value)); }
    void moveRightX(double value) final { m_keys.setAim({float(value), m_keys.aim().y}); }
    void moveRightY(double value) final { m_keys.setAim({m_keys.aim().x, float(value)}); }

protected:
    /// What stands in the picture while nobody plays.
    struct Notices
    {
        Notices(const QString& beforePlay, const QString& inPause = tr("PAUSE"))
            : ready(beforePlay)
            , pause(inPause)
        {
        }
        QString ready;
        QString pause;
    };

    /// A pause is followed by a countdown from `resumeCount`; 0 where nothing moves at the player.
    explicit zqArcadeEngine(
        const Notices& notices, float stepSeconds = 1.0f / 30, int resumeCount = 3, float secondsEach = 1);

    /// @name What a game fills in
    /// Reads pictures and maps: once, before the first show, unlocked.
    virtual void load() { }
    /// Puts everything back to the start, behind the title. Captions begun here run from the start of play.
    virtual void startMatch() = 0;
    /// The rules, only in play.
    virtual void step() = 0;
    /// `seconds` of the frame, 0 in a pause: for flashes, glides and running colours.
    virtual void drawField(float seconds) = 0;
    /// Shown while nobody plays. Asked for in every frame: before play it may take turns with the names of the keys.
    virtual QString noticeText() const { return m_noticeText; }
    /// Shown below the notice before play, and at the end. Asked for in every frame, too.
    virtual QString scoreText() const { return {}; }
    /// Stands above the countdown after a pause.
    virtual QString resumeText() const { return {}; }
    /// Whether that countdown comes now: not where the game shows a menu or a table.
    virtual bool needsCountdown() const { return true; }

    /// For the constructor: the score also stands below the notice in a pause.
    void showScoreInPause() { m_hasScoreInPause = true; }
    /// This text and the score stay until the player starts anew. No further step comes.
    void endMatch(const QString& text);
    /// How much of the next step has passed, 0 to 1: draw what moves fast so far ahead, or it judders.
    float ahead() const;
    /// Shakes the field, dying away.
    void shake(float seconds, float reach);
    /// The same, as strong until its end.
    void shakeEvenly(float seconds, float reach);
    /// The game's captions, or what is shown before play, in a pause and at the end in their place.
    zqCaptions& shownCaptions();

    zqGameKeys m_keys;
    zqCaptions m_captions;

private:
    /// Keeps the field dark behind the captions that it waits for, so that they can be read. It works when the frame is
    /// complete: by then the captions may already be others, on another thread.
    struct Clearing : zqShader
    {
        std::array<zqRect, 2> boxes;
        void ShaderFunc(float* x, float* y, unsigned* color) override
        {
            for (const zqRect& box : boxes)
                if (box.contains({*x, *y}))
                    *color = 0;
        }
    };

    void onGameReset() final;
    void onStateChange(zqGameState next) final;
    void countDownToPlay();
    void notify(const QString& text, bool withScore = true);
    void updateNotice();
    void advance(float seconds);
    void takeStep();
    void drawBehindCaptions(float seconds);
    void drawShaken(float seconds);

    const Notices m_notices;
    bool m_hasScoreInPause = false;
    const float m_stepSeconds;
    const int m_resumeCount;
    const float m_secondsEach;
    bool m_isLoaded = false;
    float m_sinceStep = 0; ///< seconds
    QString m_noticeText; ///< before play, in a pause or at the end
    bool m_hasNoticeScore = true; ///< below it
    zqCaptions m_notice; ///< that, or the countdown after a pause, in place of the game's own captions
    Clearing m_clearing;
    float m_shakeSeconds = 0; ///< left
    float m_shakeFade = 0; ///< seconds before its end when it begins to die away
    float m_shakeReach = 0;
    zqVec2 m_shakeOffset;
};
