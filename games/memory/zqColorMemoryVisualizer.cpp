#include "zqColorMemoryVisualizer.h"

#include "zqClamp.h"

static constexpr int FirstLength = 3; ///< buttons in the first sequence
static constexpr int StepsPerButton = 30;
static constexpr float FlashSeconds = 1.0f / 3; ///< in which a lit button grows back
static constexpr int RingLight = 128; ///< points on a ring, times its radius
static constexpr float CaptionHeight = 0.6f;

namespace {
struct Button
{
    int key;
    unsigned color;
    float x, y;
    const char* sound;
};
} // namespace
static constexpr Button Buttons[zqColorMemoryVisualizer::ButtonCount] = {
    {Qt::Key_Up, 0xFF0000, 0, 0.5f, "memory/blueButton"},
    {Qt::Key_Down, 0xFFFF00, 0, -0.5f, "memory/redButton"},
    {Qt::Key_Left, 0x00FF00, -0.5f, 0, "memory/yellowButton"},
    {Qt::Key_Right, 0x0000FF, 0.5f, 0, "memory/greenButton"},
};

static int randomButton()
{
    return zqRandomGenerator::instance()->generate(0, zqColorMemoryVisualizer::ButtonCount - 1);
}

zqColorMemoryVisualizer::zqColorMemoryVisualizer()
    : zqArcadeEngine(QString())
    , m_levelLabel(0.5f, -0.5f)
{
    m_keys.setFourWays();
    m_captions.setHeights(CaptionHeight, zqCaptions::AcrossMiddle);
    for (int i = 0; i < ButtonCount; ++i)
        addSound(i, Buttons[i].sound);
}

int zqColorMemoryVisualizer::level() const
{
    return int(m_match.choices.size()) - FirstLength + 1;
}

void zqColorMemoryVisualizer::startMatch()
{
    m_match = {};
    while (m_match.choices.size() < FirstLength)
        m_match.choices.push_back(randomButton());
    showSequence();
    m_captions.interrupt().countDown(3);
}

void zqColorMemoryVisualizer::showSequence()
{
    m_match.stage = Showing;
    m_match.steps = 0;
    m_match.next = 0;
    m_levelLabel.showScore(level());
}

/// The player sees the sequence again afterwards.
void zqColorMemoryVisualizer::onGamePause()
{
    if (m_match.stage != RoundOver)
        showSequence();
}

void zqColorMemoryVisualizer::step()
{
    const int key = m_keys.takeNext();
    if (m_match.stage == Answering && key != 0)
        press(key);
    else if (m_match.stage == Showing && ++m_match.steps % StepsPerButton == 0)
        showNextButton();
}

void zqColorMemoryVisualizer::showNextButton()
{
    if (m_match.next < m_match.choices.size()) {
        light(m_match.choices[m_match.next++]);
        return;
    }
    m_match.stage = Answering;
    m_match.next = 0;
}

void zqColorMemoryVisualizer::light(int button)
{
    m_sinceLit[size_t(button)] = 0;
    m_soundEffects.play(button);
}

void zqColorMemoryVisualizer::press(int key)
{
    const auto button
        = std::find_if(std::begin(Buttons), std::end(Buttons), [key](const Button& entry) { return entry.key == key; });
    if (button == std::end(Buttons))
        return;
    const int index = int(button - std::begin(Buttons));
    if (index != m_match.choices[m_match.next]) {
        m_match.isLost = true;
        m_soundEffects.play(index);
        endRound().show(tr("Game Over"), tr("SCORE: %1").arg(level()), RoundPauseSeconds).then([this] {
            startMatch();
        });
        return;
    }
    light(index);
    if (++m_match.next == m_match.choices.size()) {
        m_match.choices.push_back(randomButton());
        endRound().show({}, tr("LEVEL %1").arg(level()), RoundPauseSeconds).then([this] { showSequence(); });
    }
}

zqCaptions& zqColorMemoryVisualizer::endRound()
{
    m_match.stage = RoundOver;
    return m_captions.interrupt();
}

/// What lights up shrinks to a point and grows back.
static float growth(float& sinceLit, float seconds)
{
    const float grown = clamp01(sinceLit / FlashSeconds);
    sinceLit += seconds;
    return grown * grown * grown;
}

void zqColorMemoryVisualizer::drawField(float)
{
    const float seconds = m_renderer->getLastFrameDeltaSeconds(); // buttons also grow back in a pause
    if (m_match.stage == RoundOver)
        return;
    m_levelLabel.innerDraw(m_renderer);
    zqRainbow::drawEdge(m_renderer, true);
    zqRainbow::drawEdge(m_renderer, false);
    m_renderer->drawCircle(0, 0, 0.18f, 0xFFFFFF, 0, 16, RingLight, 5);
    m_renderer->drawCircle(0, 0, 0.14f, 0xFFFFFF, 0, 16, RingLight, 10);
    for (size_t i = 0; i < ButtonCount; ++i) {
        const Button& button = Buttons[i];
        const float size = growth(m_sinceLit[i], seconds);
        m_renderer->drawCircle(button.x, button.y, 0.25f * size, button.color, 0, 8, RingLight, 5);
        m_renderer->drawCircle(button.x, button.y, 0.2f * size, button.color, 0, 8, RingLight, 10);
    }
}
