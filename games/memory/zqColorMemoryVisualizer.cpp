#include "zqColorMemoryVisualizer.h"

#include "zqClamp.h"
#include "zqRainbow.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <QDebug>

static constexpr int FirstLength = 3; ///< buttons in the first sequence
static constexpr int ShowIntervalMs = 1000;
static constexpr float FlashSeconds = 1.0f / 3; ///< in which a lit button grows back
static constexpr double StickThreshold = 0.4;
static constexpr float StatusHeight = 0.9f; ///< above the buttons
static constexpr float GameOverHeight = 0.6f;

namespace {
struct ButtonLook
{
    unsigned color;
    float x, y;
    const char* sound;
};
} // namespace
static constexpr ButtonLook Buttons[zqColorMemoryVisualizer::ButtonCount] = {
    {0xFF0000, 0, 0.5f, "memory/blueButton"},
    {0xFFFF00, 0, -0.5f, "memory/redButton"},
    {0x00FF00, -0.5f, 0, "memory/yellowButton"},
    {0x0000FF, 0.5f, 0, "memory/greenButton"},
};

zqColorMemoryVisualizer::zqColorMemoryVisualizer()
    : m_showTimer(this, ShowIntervalMs, [this] { showNextButton(); })
    , m_scoreLabel(0.5f, -0.5f)
    , m_statusLabel(StatusHeight)
    , m_stickX(StickThreshold)
    , m_stickY(StickThreshold)
{
    for (int i = 0; i < ButtonCount; ++i)
        addSound(i, Buttons[i].sound);
}

int zqColorMemoryVisualizer::level() const
{
    return int(m_choices.size()) - FirstLength + 1;
}

static int randomButton()
{
    return zqRandomGenerator::instance()->generate(0, zqColorMemoryVisualizer::ButtonCount - 1);
}

void zqColorMemoryVisualizer::startMatch()
{
    m_choices.clear();
    while (m_choices.size() < FirstLength)
        m_choices.push_back(randomButton());
    m_phase = GettingReady;
    m_scoreLabel.showScore(level());
    m_statusLabel.clear();
    m_statusLabel.setHeight(StatusHeight);
}

void zqColorMemoryVisualizer::onGameReset()
{
    m_showTimer.stop();
    stopCountdown();
    startMatch();
}

void zqColorMemoryVisualizer::onGamePlay()
{
    if (m_phase == MatchLost)
        startMatch();
    m_phase = GettingReady;
    m_scoreLabel.showScore(level());
    startCountdown();
}

void zqColorMemoryVisualizer::onGamePause()
{
    m_showTimer.stop();
    stopCountdown();
    m_statusLabel.setText(tr("PAUSE"));
}

void zqColorMemoryVisualizer::onCountdown(int seconds)
{
    m_statusLabel.showCountdown(seconds);
    if (seconds == 0)
        showSequence();
}

void zqColorMemoryVisualizer::showSequence()
{
    m_phase = Showing;
    m_choiceIndex = 0;
    m_showTimer.start();
}

void zqColorMemoryVisualizer::showNextButton()
{
    if (m_choiceIndex < m_choices.size()) {
        light(m_choices[m_choiceIndex++]);
        return;
    }
    m_showTimer.stop();
    m_choiceIndex = 0;
    m_phase = Answering;
    m_sinceTurn = 0;
}

void zqColorMemoryVisualizer::light(int button)
{
    m_sinceLit[size_t(button)] = 0;
    m_soundEffects.play(button);
}

void zqColorMemoryVisualizer::pressKey(int key, bool pressed)
{
    if (pressed)
        selectButton(key == Qt::Key_Up ? Up : key == Qt::Key_Down ? Down : key == Qt::Key_Left ? Left : Right);
}

void zqColorMemoryVisualizer::moveX(double x)
{
    const int side = m_stickX.press(x);
    if (side != 0)
        selectButton(side > 0 ? Right : Left);
}

void zqColorMemoryVisualizer::moveY(double y)
{
    const int side = m_stickY.press(y);
    if (side != 0)
        selectButton(side > 0 ? Up : Down);
}

void zqColorMemoryVisualizer::selectButton(Button button)
{
    const Lock lock(this);
    if (m_phase != Answering || state() != ZqGameState::Playing)
        return;
    qDebug() << "memory button index is" << int(button);
    light(button);
    if (button != m_choices[m_choiceIndex]) {
        endRound(MatchLost, tr("SCORE: %1").arg(level()));
        m_statusLabel.setText(tr("Game Over"));
        m_statusLabel.setHeight(GameOverHeight);
    } else if (++m_choiceIndex == m_choices.size()) {
        m_choices.push_back(randomButton());
        endRound(RoundWon, tr("LEVEL %1").arg(level()));
    }
}

void zqColorMemoryVisualizer::endRound(Phase phase, const QString& score)
{
    m_phase = phase;
    m_pauseSeconds = RoundPauseSeconds;
    m_scoreLabel.setText(score);
}

void zqColorMemoryVisualizer::leaveRoundPause()
{
    if (m_phase == MatchLost) {
        startMatch();
        startCountdown();
    } else {
        m_scoreLabel.showScore(level());
        showSequence();
    }
}

void zqColorMemoryVisualizer::draw()
{
    const Lock lock(this);
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    m_scoreLabel.innerDraw(m_renderer);
    m_statusLabel.innerDraw(m_renderer);
    if (m_phase != RoundWon && m_phase != MatchLost) {
        drawField(seconds);
        return;
    }
    if (state() == ZqGameState::Playing)
        m_pauseSeconds -= seconds;
    if (m_pauseSeconds <= 0)
        leaveRoundPause();
}

/// What lights up shrinks to a point and grows back.
static float growth(float& sinceLit, float seconds)
{
    const float grown = clamp01(sinceLit / FlashSeconds);
    sinceLit += seconds;
    return grown * grown * grown;
}

void zqColorMemoryVisualizer::drawField(float seconds)
{
    zqRainbow::drawEdge(m_renderer, true);
    zqRainbow::drawEdge(m_renderer, false);
    const float rings = growth(m_sinceTurn, seconds);
    m_renderer->drawCircle(0, 0, 0.18f * rings, 0xFFFFFF, 0, 16, 128, 5);
    m_renderer->drawCircle(0, 0, 0.14f * rings, 0xFFFFFF, 0, 16, 128, 10);
    for (size_t i = 0; i < ButtonCount; ++i) {
        const ButtonLook& button = Buttons[i];
        const float size = growth(m_sinceLit[i], seconds);
        m_renderer->drawCircle(button.x, button.y, 0.25f * size, button.color, 0, 8, 128, 5);
        m_renderer->drawCircle(button.x, button.y, 0.2f * size, button.color, 0, 8, 128, 10);
    }
}
