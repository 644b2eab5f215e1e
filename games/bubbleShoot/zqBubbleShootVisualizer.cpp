#include "zqBubbleShootVisualizer.h"

#include "zqBurst.h"
#include "zqColorUtil.h"
#include "zqRing.h"

using Field = zqBubbleShootField;

static constexpr int SinkingPeriod = 800; ///< steps
static constexpr int FewBubbles = 9; ///< with fewer, new rows come at once
static constexpr int ManyBubbles = 23; ///< with more, the field sinks without new ones
static constexpr int Points = 50; ///< for a bubble, times the level; each further one of a shot brings 50 more
static constexpr int ComboBubbles = 4;
static constexpr int BigComboBubbles = 6;

static constexpr float Speed = 0.03f; ///< of a shot, a step
static constexpr int Parts = 10; ///< of a step, so that a shot stops where it touches

static constexpr unsigned Colors[Field::ColorCount] = {0xFF0000, 0x00FF11, 0x0022FF, 0xFFDD00, 0xFFFFFF};
static constexpr unsigned FootColors[Field::ColorCount] = {0xFF3B00, 0x00FF88, 0x4C10FF, 0xFFB835, 0x80FFFF};
static constexpr float Radius = 0.05f;
static constexpr float BurstSeconds = 1.2f;
static constexpr float GameOverSeconds = 3.6f;

zqBubbleShootVisualizer::zqBubbleShootVisualizer()
    : zqArcadeEngine(tr("DURAZI-ZEZU"), 0.03f, 0)
{
    m_keys.setHeldKeysWait();
    addSound(IntroSound, "duraziZezu/duraziZezurIntroJingle");
    for (int i = 0; i < ComboSound - BubbleSound; ++i)
        addSound(BubbleSound + i, QString("duraziZezu/bubble%1").arg(i + 1));
    addSound(ComboSound, "duraziZezu/combo");
    addSound(BigComboSound, "duraziZezu/bigCombo");
    addSound(LevelClearSound, "duraziZezu/duraziZezurIntroJingle");
    addSound(GameOverSound, "duraziZezu/gameOver");
}

QString zqBubbleShootVisualizer::scoreText() const
{
    return playingState() == ZqGameState::GameOver ? QString::number(m_match.score) : QString();
}

int zqBubbleShootVisualizer::goal() const
{
    return 10 * m_match.level + 30;
}

/// The row on which the bubbles hang: lower in higher levels.
int zqBubbleShootVisualizer::ceiling() const
{
    return m_match.level < 5 ? 9 : m_match.level < 10 ? 7 : 5;
}

/// The cannon keeps its angle.
void zqBubbleShootVisualizer::startMatch()
{
    const zqCannon cannon = m_match.cannon;
    m_match = {};
    m_match.cannon = cannon;
    m_match.loaded = Field::randomColor();
    m_captions.setColors(0x0000FF, 0x00FFFF);
    m_captions.setHeight(zqCaptions::AroundMiddle);
    m_soundEffects.stop(IntroSound);
    m_soundEffects.play(IntroSound);
    m_captions.interrupt();
    announceLevel();
}

void zqBubbleShootVisualizer::announceLevel()
{
    m_captions.wait(0.6f)
        .show(tr("LVL"), QString::number(m_match.level), 2.4f)
        .wait(0.6f)
        .show(tr("POP %1").arg(goal()), tr("BUBBLES"), 2.4f)
        .then([this] { beginLevel(); });
}

void zqBubbleShootVisualizer::beginLevel()
{
    m_match.field = {};
    m_match.field.addRow(ceiling() - 1);
    m_match.field.addRow(ceiling());
    m_match.wave.restart();
    m_match.stage = Aiming;
    m_match.popped = 0;
    m_match.untilSinking = SinkingPeriod;
}

void zqBubbleShootVisualizer::endLevel()
{
    m_match.field = {};
    ++m_match.level;
    m_soundEffects.play(LevelClearSound);
    m_captions.interrupt()
        .wait(0.6f)
        .show(tr("LEVEL"), tr("CLEAR"), 2.4f)
        .wait(0.6f)
        .show(tr("%1 BUBBLES").arg(m_match.popped), tr("POPPED"), 2.4f)
        .wait(0.6f)
        .show(tr("SCORE"), QString::number(m_match.score), 2.4f);
    announceLevel();
}

/// The player sees for a moment what went wrong.
void zqBubbleShootVisualizer::loseMatch()
{
    m_captions.interrupt().wait(1.8f).then([this] {
        m_match.field = {};
        m_soundEffects.play(GameOverSound);
        m_captions.interrupt().show(tr("GAME"), tr("OVER"), GameOverSeconds).then([this] { endMatch(tr("SCORE")); });
    });
}

void zqBubbleShootVisualizer::step()
{
    m_match.cannon.step(m_keys);
    m_match.wave.step();
    --m_match.untilSinking;
    if (m_match.stage == Flying) {
        m_match.cannon.takeShot(); // one bubble at a time
        return fly();
    }
    if (m_match.stage != Aiming)
        return moveField();
    if (int(m_match.field.bubbles().size()) < FewBubbles || m_match.untilSinking <= 0)
        lowerField();
    else if (m_match.cannon.takeShot())
        shoot();
}

void zqBubbleShootVisualizer::shoot()
{
    m_match.chain = 0;
    m_match.hasCombo = m_match.hasBigCombo = false;
    m_match.shot = {m_match.loaded, m_match.cannon.pose().position, m_match.cannon.aim(Speed)};
    m_match.loaded = Field::randomColor();
    m_match.stage = Flying;
    soundBubble();
}

void zqBubbleShootVisualizer::fly()
{
    auto& [color, position, velocity] = m_match.shot;
    for (int i = 0; i < Parts; ++i) {
        position += velocity / Parts;
        if (std::fabs(position.x) > Field::Wall) {
            position.x = std::copysign(Field::Wall, position.x);
            velocity.x = -velocity.x;
        }
        if (m_match.field.isTouched(position))
            return land();
    }
    if (position.y > 1) {
        addEffect(std::make_unique<zqBurst>(position, BurstSeconds));
        m_match.stage = Aiming;
    }
}

void zqBubbleShootVisualizer::land()
{
    const zqCell cell = m_match.field.freeCellAt(m_match.shot.position);
    m_match.field.add(cell, m_match.shot.color);
    addEffect(std::make_unique<zqBurst>(Field::Tiles.place(cell), BurstSeconds));
    addToChain(m_match.field.breakGroup(cell));
    m_match.stage = m_match.chain > 0 ? Popping : Aiming;
    if (cell.y == 0)
        loseMatch();
}

void zqBubbleShootVisualizer::addToChain(int bubbles)
{
    for (; bubbles > 0; --bubbles)
        m_match.score += Points * (m_match.level + m_match.chain++);
}

/// The pops of a shot are over, or the falls after them.
void zqBubbleShootVisualizer::finishShot()
{
    soundCombo();
    const int loosened = m_match.field.loosen(ceiling());
    addToChain(loosened);
    if (loosened > 0)
        return;
    m_match.stage = Aiming;
    if (m_match.popped >= goal())
        endLevel();
}

void zqBubbleShootVisualizer::soundCombo()
{
    if (m_match.chain >= BigComboBubbles && !std::exchange(m_match.hasBigCombo, true))
        m_soundEffects.play(BigComboSound);
    else if (m_match.chain >= ComboBubbles && !std::exchange(m_match.hasCombo, true))
        m_soundEffects.play(ComboSound);
}

void zqBubbleShootVisualizer::lowerField()
{
    const int count = int(m_match.field.bubbles().size());
    const int row = ceiling() + 1;
    m_match.untilSinking = SinkingPeriod;
    if (count < FewBubbles) {
        m_match.field.addRow(row);
        m_match.field.addRow(row + 1);
    } else if (count <= ManyBubbles) {
        m_match.field.addSmallRows(row);
    }
    m_match.field.sink();
    m_match.stage = Sinking;
}

void zqBubbleShootVisualizer::moveField()
{
    const Field::Events events = m_match.field.step();
    for (const auto* places : {&events.popped, &events.sunk})
        for (const zqVec2& place : *places)
            addEffect(std::make_unique<zqBurst>(place, BurstSeconds));
    if (!events.popped.empty() || !events.sunk.empty() || events.departed > 0)
        soundBubble();
    m_match.popped += int(events.popped.size());
    if (!m_match.field.isAtRest())
        return;
    if (m_match.stage == Popping)
        finishShot();
    else
        m_match.stage = Aiming;
}

void zqBubbleShootVisualizer::soundBubble()
{
    m_soundEffects.play(zqRandomGenerator::instance()->generate(BubbleSound, ComboSound - 1));
}

void zqBubbleShootVisualizer::drawField(float)
{
    drawCannon();
    for (const Field::Bubble& bubble : m_match.field.bubbles()) {
        const unsigned top = m_match.wave.paint(bubble.cell, Colors[bubble.color]);
        const unsigned foot = m_match.wave.paint(bubble.cell, FootColors[bubble.color]);
        drawRing(m_renderer, bubble.place(ahead()), Radius, top, foot);
    }
    if (m_match.stage == Flying) {
        const auto& [color, position, velocity] = m_match.shot;
        drawRing(m_renderer, position + velocity * ahead(), Radius, Colors[color],
            zqColorUtil::mix(Colors[color], 0xFFFFFF, 0.5f));
    }
}

/// A short line in the colour of the next bubble. The beam goes over it several times, or nobody would see it.
void zqBubbleShootVisualizer::drawCannon()
{
    constexpr float Length = 0.06f;
    constexpr int Strokes = 4;
    const zqVec2 foot = m_match.cannon.pose().position;
    const zqVec2 tip = foot + m_match.cannon.aim(Length);
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= Strokes; ++i) {
        const zqVec2& end = i % 2 == 0 ? foot : tip;
        m_renderer->vertex(end.x, end.y, Colors[m_match.loaded]);
    }
    m_renderer->end();
}
