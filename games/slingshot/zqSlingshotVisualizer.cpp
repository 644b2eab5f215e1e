#include "zqSlingshotVisualizer.h"

#include "zqColorUtil.h"

static constexpr int Levels = 12;
static constexpr int ShotsPerLevel = 3;
static constexpr int FirstShotPoints = 10; ///< for an enemy; one less with each further shot
static constexpr float TextHeight = 0.5f; ///< 0 bottom to 1 top
static constexpr float ScoreHeight = 0.28f;
static constexpr float IntroSeconds = 2;
static constexpr float FailSeconds = 4;
static constexpr int Fireworks = 5;
static constexpr float GroundHeight = -0.95f;
static constexpr int GrassColors = 67;
static constexpr int GrassPieces = 3; ///< from one to the next
static constexpr float GlowSpeed = 0.25f; ///< turns round the colours a second
static constexpr float HeadLightSpeed = 2; ///< radians a second
static constexpr unsigned EyeColors = 4; ///< of each eye
static constexpr unsigned FirstEyeColor = 2; ///< its number in the pictures, on the left eye
static constexpr float EyeStepSeconds = 0.05f;

zqSlingshotVisualizer::zqSlingshotVisualizer()
    : zqArcadeEngine(tr("LEVEL %1").arg(1), zqSlingshotWorld::StepSeconds, 0)
{
    showScoreInPause();
    addSound(DestroyedSound, "shexplosion");
    addSound(LevelBeginSound, "shlevelup");
    m_captions.setHeights(TextHeight, ScoreHeight);
}

void zqSlingshotVisualizer::load()
{
    m_images.load(":/slingshot/pictures.txt");
    for (int level = 1; level <= Levels; ++level)
        m_levels.push_back(readMap(QString(":/slingshot/level%1.txt").arg(level)));

    const auto anyGreen = [] {
        return zqColorUtil::colorRGBf(randRange(0, 0.5f), randRange(0.5f, 0.9f), randRange(0, 0.5f));
    };
    m_ground.begin();
    unsigned from = anyGreen();
    m_ground.add(-1, GroundHeight, from);
    for (int i = 1; i < GrassColors; ++i) {
        const unsigned to = anyGreen();
        for (int piece = 1; piece <= GrassPieces; ++piece) {
            const float part = float(piece) / GrassPieces;
            const float x = 2 * (float(i - 1) + part) / (GrassColors - 1) - 1;
            m_ground.add(x, GroundHeight, zqColorUtil::mix(from, to, part));
        }
        from = to;
    }
}

/// In a pause only where it also stands without one: before a level and after a failure.
QString zqSlingshotVisualizer::scoreText() const
{
    const bool isHidden = state() == ZqGameState::Paused && m_match.isBirdShown;
    return isHidden ? QString() : QString::number(m_match.score);
}

void zqSlingshotVisualizer::startMatch()
{
    m_match = {};
    loadNewLevel({}); // its name has stood there before
}

void zqSlingshotVisualizer::loadNewLevel(const QString& text)
{
    m_match.shotsLeft = ShotsPerLevel;
    m_match.hasFailed = m_match.isBirdShown = false;
    m_match.world = std::make_unique<zqSlingshotWorld>(m_levels[size_t(m_match.level - 1)]);
    m_captions.interrupt().show(text, scoreText(), IntroSeconds).then([this] {
        m_match.isBirdShown = true;
        m_soundEffects.play(LevelBeginSound);
    });
}

void zqSlingshotVisualizer::step()
{
    moveBird();
    m_match.world->step();
    destroyEnemies();
}

void zqSlingshotVisualizer::moveBird()
{
    zqSlingshotPlayer& player = m_match.world->player();
    if (player.isLaunched()) {
        if (player.hasStopped())
            endShot();
        return;
    }
    player.aim(m_keys.way());
    if (m_keys.isHeld(Qt::Key_Space))
        player.launch();
}

void zqSlingshotVisualizer::endShot()
{
    m_match.world->player().resetPosition();
    if (--m_match.shotsLeft <= 0)
        fail();
}

void zqSlingshotVisualizer::destroyEnemies()
{
    for (const zqVec2& place : m_match.world->takeDestroyed()) {
        m_match.score += FirstShotPoints + m_match.shotsLeft - ShotsPerLevel;
        m_soundEffects.play(DestroyedSound);
        addFireworks(place, Fireworks);
        if (m_match.hasFailed)
            m_captions.setText(failText(), scoreText());
    }
    const auto& enemies = m_match.world->enemies();
    if (enemies.empty()) {
        m_match.level = m_match.level % Levels + 1;
        loadNewLevel();
    } else if (std::any_of(enemies.begin(), enemies.end(), [](auto& enemy) { return enemy.hasLeft(); })) {
        fail();
    }
}

/// The world runs on behind the text.
void zqSlingshotVisualizer::fail()
{
    if (m_match.hasFailed)
        return;
    m_match.hasFailed = true;
    m_match.isBirdShown = false;
    m_captions.cover().show(failText(), scoreText(), FailSeconds).then([this] { loadNewLevel(); });
}

/// Bird, band and score glide through the colours.
unsigned zqSlingshotVisualizer::glow(float turns) const
{
    return zqColorUtil::colorForStep(0, GlowSpeed * m_seconds + turns);
}

void zqSlingshotVisualizer::drawField(float)
{
    m_seconds += m_renderer->getLastFrameDeltaSeconds(); // also in a pause
    shownCaptions().setColors({}, {glow(), glow()});
    if (m_match.isBirdShown)
        drawBird();
    m_ground.draw(m_renderer, {});
    for (const zqSlingshotBox& box : m_match.world->boxes())
        drawBox(box);
    for (const zqSlingshotEnemy& enemy : m_match.world->enemies())
        if (!enemy.hasLeft())
            drawEnemy(enemy);
}

void zqSlingshotVisualizer::drawBird()
{
    constexpr float Scale = zqSlingshotBody::Scale;
    const zqSlingshotPlayer& player = m_match.world->player();
    if (!player.isLaunched()) {
        const b2Vec2 rest = Scale * player.restPosition();
        const b2Vec2 aim = Scale * player.aimPosition();
        m_renderer->begin(OL_LINESTRIP);
        m_renderer->vertex(rest.x, rest.y, glow());
        m_renderer->vertex(aim.x, aim.y, glow(0.5f));
        m_renderer->end();
    }
    const zqPose pose = player.pose(ahead());
    m_renderer->drawCircle(pose.position.x, pose.position.y, Scale * zqSlingshotPlayer::Radius, glow(), pose.angle);
}

void zqSlingshotVisualizer::drawBox(const zqSlingshotBox& box)
{
    static constexpr const char* Pictures[] = {"lightBox", "heavyBox", "fixedBox"};
    zqPose pose = box.pose(ahead());
    pose.scale = {zqSlingshotBody::Scale * box.halfSize.x, zqSlingshotBody::Scale * box.halfSize.y};
    m_images.image(Pictures[box.type]).draw(m_renderer, pose);
}

static unsigned brightness(unsigned color, float factor)
{
    const auto channel = [&](int shift) {
        return std::min(1.0f, float(color >> shift & 0xFF) / 255 * factor);
    };
    return zqColorUtil::colorRGBf(channel(16), channel(8), channel(0));
}

/// A light runs round the head, and colours run along the eyes.
void zqSlingshotVisualizer::drawEnemy(const zqSlingshotEnemy& enemy)
{
    static constexpr unsigned Colors[] = {0x30DF30, 0x75DF10, 0x10DF50};
    const float size = zqSlingshotBody::Scale * enemy.radius();
    zqPose pose = enemy.pose(ahead());
    pose.scale = {size, size};
    const auto eyeStep = unsigned(m_seconds / EyeStepSeconds);
    m_images.image(QString("enemy%1").arg(enemy.type)).draw(m_renderer, pose, [&](unsigned color, const zqVec2& place) {
        const unsigned number = color - FirstEyeColor;
        if (number < 2 * EyeColors) {
            const float step = float((number + eyeStep) % EyeColors) / (EyeColors - 1);
            const bool isLeft = number < EyeColors;
            return zqColorUtil::mix(0xFFA000, 0xFFFF00, isLeft ? step : 1 - step);
        }
        const float angle = std::atan2(place.x, place.y) + HeadLightSpeed * m_seconds;
        return color == 1 ? brightness(Colors[enemy.type], 1.3f + 0.7f * std::cos(angle)) : color;
    });
}
