#include "zqArcadeEngine.h"

#include <algorithm>

/// Seconds by which a step may come early, for a frame is as long as a step.
static constexpr float StepTolerance = 1e-5f;

zqArcadeEngine::zqArcadeEngine(const Notices& notices, float stepSeconds, int resumeCount, float secondsEach)
    : m_notices(notices)
    , m_stepSeconds(stepSeconds)
    , m_resumeCount(resumeCount)
    , m_secondsEach(secondsEach)
{
}

QString zqArcadeEngine::visualizerName() const
{
    return QString(metaObject()->className()).remove(0, 2).remove("Visualizer");
}

void zqArcadeEngine::prepare()
{
    if (!m_isLoaded)
        load();
    m_isLoaded = true;
}

void zqArcadeEngine::onShouldStart()
{
    if (m_renderer)
        m_renderer->setRenderParamsGame();
    zqAbstractGameVisualizer::onShouldStart();
}

void zqArcadeEngine::onGameReset()
{
    m_captions.interrupt();
    m_keys.dropAllPresses();
    m_sinceStep = m_shakeSeconds = 0;
    startMatch();
    notify(m_notices.ready);
}

void zqArcadeEngine::onStateChange(zqGameState next)
{
    m_keys.dropPresses();
    if (next == ZqGameState::Paused) {
        notify(m_notices.pause, m_hasScoreInPause);
    } else if (next == ZqGameState::Playing) {
        m_notice.interrupt();
        if (state() == ZqGameState::Paused && needsCountdown())
            countDownToPlay();
    }
}

/// The player finds the keys before anything moves. A text that has nearly been read makes room.
void zqArcadeEngine::countDownToPlay()
{
    const float rest = m_captions.isInterrupting() ? m_captions.secondsLeft() : 0;
    if (rest >= float(m_resumeCount) * m_secondsEach)
        return;
    m_notice.countDown(m_resumeCount, resumeText(), m_secondsEach);
    if (rest > 0)
        m_notice.then([this, rest] { m_captions.advance(rest); });
}

void zqArcadeEngine::notify(const QString& text, bool withScore)
{
    m_noticeText = text;
    m_hasNoticeScore = withScore;
    m_notice.accompany().takeLook(m_captions);
    updateNotice();
}

void zqArcadeEngine::updateNotice()
{
    m_notice.setText(noticeText(), m_hasNoticeScore ? scoreText() : QString());
}

void zqArcadeEngine::endMatch(const QString& text)
{
    setGameOver();
    notify(text);
}

bool zqArcadeEngine::isInPlay() const
{
    return isMatchOn() && !m_notice.isInterrupting() && !m_captions.isInterrupting();
}

float zqArcadeEngine::ahead() const
{
    return std::clamp(m_sinceStep / m_stepSeconds, 0.0f, 1.0f);
}

void zqArcadeEngine::shake(float seconds, float reach)
{
    m_shakeSeconds = m_shakeFade = seconds;
    m_shakeReach = reach;
}

void zqArcadeEngine::shakeEvenly(float seconds, float reach)
{
    shake(seconds, reach);
    m_shakeFade = 0;
}

zqCaptions& zqArcadeEngine::shownCaptions()
{
    return isMatchOn() && !m_notice.isInterrupting() ? m_captions : m_notice;
}

/// Lets a frame's time pass: captions that interrupt use it up first, then steps come as they are due.
void zqArcadeEngine::advance(float seconds)
{
    while (seconds > StepTolerance && isMatchOn()) {
        if (!isInPlay()) {
            seconds = shownCaptions().advance(seconds);
            m_keys.dropPresses();
            continue;
        }
        const float part = std::min(seconds, std::max(0.0f, m_stepSeconds - m_sinceStep));
        seconds -= part;
        m_sinceStep += part;
        m_captions.advance(part);
        if (m_sinceStep + StepTolerance >= m_stepSeconds && isInPlay())
            takeStep();
    }
}

void zqArcadeEngine::takeStep()
{
    m_sinceStep = std::max(0.0f, m_sinceStep - m_stepSeconds);
    m_keys.beginStep();
    step();
    m_keys.endStep(m_stepSeconds);
}

void zqArcadeEngine::draw()
{
    const Lock lock(this);
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    advance(seconds);
    m_soundEffects.setHeard(isInPlay());
    if (!isMatchOn())
        updateNotice();
    drawBehindCaptions(state() == ZqGameState::Paused ? 0 : seconds);
    shownCaptions().draw(m_renderer);
}

/// In play nothing hides, unless the game says that it can't hurt: what comes from behind a text could be deadly.
void zqArcadeEngine::drawBehindCaptions(float seconds)
{
    if (isInPlay() && !m_captions.isCovering())
        return drawShaken(seconds);
    m_clearing.boxes = shownCaptions().boxes();
    m_renderer->shaders().pushPixelShader(&m_clearing);
    drawShaken(seconds);
    m_renderer->shaders().popPixelShader();
}

void zqArcadeEngine::drawShaken(float seconds)
{
    if (seconds > 0) {
        const float fade = std::max(m_shakeSeconds, m_shakeFade);
        const float reach = m_shakeSeconds > 0 ? m_shakeReach * m_shakeSeconds / fade : 0;
        m_shakeOffset = {randRange(-reach, reach), randRange(-reach, reach)};
        m_shakeSeconds -= seconds;
    }
    m_renderer->pushMatrix();
    m_renderer->translate(m_shakeOffset.x, m_shakeOffset.y);
    drawField(seconds);
    zqAbstractGameVisualizer::draw();
    m_renderer->popMatrix();
}
