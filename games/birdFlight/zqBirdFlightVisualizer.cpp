#include "zqBirdFlightVisualizer.h"

#include "zqColorUtil.h"

using Bird = zqBirdFlightPlayer;

// Distances in laser units, speeds a step.
static constexpr float PipeSpeed = 0.03f * Bird::TimeScale;
static constexpr float PipeWidth = 0.3f;
static constexpr int PairsInSight = 3;
static constexpr float PairDistance = 1;
static constexpr float Rim = 0.9f; ///< pipes reach at least so far into the picture
static constexpr float Shortening = 0.02f;
static constexpr float SonarSpeed = 0.04f;
static constexpr zqVec2 BoxSize{0.13f, 0.14f};
static constexpr int BoxSteps = 700; ///< from a box to the next
static constexpr int FreezeSteps = 50;
static constexpr int TurnSteps = 90;
static constexpr float ScoreHeight = 0.9f;

static constexpr float ColorLength = 0.08f; ///< of a pipe
static constexpr float ColorsPerSecond = 15; ///< that run along the pipes of an invincible bird
static constexpr unsigned Orange = 0xE86100, Yellow = 0xFFFF00, Pink = 0xFF0080;

namespace {
/// A scribble that flies off and slows down where the bird touches a pipe.
class Scrap : public zqGameObject
{
public:
    explicit Scrap(const zqVec2& place)
    {
        position = place;
        const zqVec2 way = polar(randRange(0, zqMaths::TwoPi), 0.08f);
        m_firstStep = {way.x * randRange(0.6f, 1.1f), way.y * randRange(0.6f, 1.1f)};
        setLifetime(11.0f / StepsPerSecond);
    }

    void draw(zqRendererOpenlase* renderer) override
    {
        constexpr int Corners = 16;
        constexpr float Size = 0.01f, Drag = 0.9f;
        const float steps = (totalLifetime - lifetime) * StepsPerSecond;
        const zqVec2 middle = position + m_firstStep * ((1 - std::pow(Drag, steps)) / (1 - Drag));
        renderer->begin(OL_LINESTRIP);
        for (int i = 0; i < Corners; ++i)
            renderer->vertex(middle.x + randRange(-Size, Size), middle.y + randRange(-Size, Size), Orange);
        renderer->end();
    }

private:
    static constexpr float StepsPerSecond = 30;
    zqVec2 m_firstStep;
};

struct Level
{
    float smallestGap, largestGap;
    float gapShift; ///< from a pair to the next, at most
};
} // namespace

static constexpr Level Levels[] = {{1.5f, 1.5f, 0.25f}, {1.1f, 1.16f, 0.37f}, {1.01f, 1.12f, 0.5f},
    {0.92f, 1.08f, 0.67f}, {0.74f, 0.94f, 0.75f}, {0.55f, 0.8f, 0.67f}, {0.36f, 0.67f, 0.75f}};
static constexpr int FirstLateGap = 3; ///< later levels take their gaps from any of those from here on
static constexpr float LateShifts[] = {0.87f, 1, 1.25f, 1.5f, 1.75f, 2};

static const std::vector<unsigned> Schemes[] = {
    {0x808080, 0xAAAAAA, 0x808080, 0xCCCCCC, 0x808080, 0xBBBBBB, 0x888888, 0xDDDDDD, 0x999999},
    {0xAA3939, 0xDD6F6F, 0xC45252, 0x902424, 0x801414, 0xAA3939, 0xDD6F6F, 0xC45252, 0x902424},
    {0x616280, 0x8F91BF, 0x75769C, 0x996CB8, 0xACAEE5, 0x616280, 0x8F91BF, 0x75769C, 0x996CB8},
    {0x0070FF, 0x1588FF, 0x0097FF, 0x00B1FF, 0x00D8FF, 0x0070FF, 0x1588FF, 0x0097FF, 0x00B1FF},
    {0xC1D11F, 0x6EC007, 0x34A203, 0x3D860B, 0x008012, 0xC1D11F, 0x6EC007, 0x34A203, 0x3D860B},
    {0x20429C, 0x341A94, 0xA21489, 0xCE005C, 0xE80047, 0x20429C, 0x341A94, 0xA21489, 0xCE005C},
    {0xEAD0A8, 0xB69F66, 0x806430, 0x805C2F, 0x80520A, 0xEAD0A8, 0xB69F66, 0x806430, 0x805C2F},
    {0x808080, 0x800000, 0x8000FF, 0xFF00FF, 0xFF0080, 0x800000, 0x8000FF, 0xFF00FF, 0xFF0080},
};
static constexpr unsigned FreshColors[] = {0x00FF00, 0x00FFFF}; ///< before those of the scheme
static const std::vector<unsigned> DeadColors{0xFF0000, 0xFF0020};

zqBirdFlightVisualizer::zqBirdFlightVisualizer()
    : zqArcadeEngine(tr("ZOZID OZEV"))
    , m_scoreLabel(ScoreHeight)
{
    addSound(TweetASound, "zozidOzev/fbtweeta");
    addSound(TweetBSound, "zozidOzev/fbtweetb");
    addSound(TweetCSound, "zozidOzev/fbtweetc");
    addSound(InvincibilitySound, "zozidOzev/invincibility");
}

void zqBirdFlightVisualizer::Pipe::shorten(float limit)
{
    end = std::clamp(end + (hangs ? Shortening : -Shortening), -limit, limit);
}

zqRect zqBirdFlightVisualizer::Pair::box(const Pipe& pipe) const
{
    return zqRect::fromCorners({x, pipe.end}, {x + width, pipe.hangs ? 1.0f : -1.0f});
}

/// Boxes and colours go on from the last match; new colours show up after an invincibility or in the second level.
void zqBirdFlightVisualizer::startMatch()
{
    const Match last = m_match;
    m_match = {};
    m_match.box = last.box;
    m_match.untilBox = last.untilBox;
    m_match.scheme = last.scheme;
    m_captions.setColors({Orange, Yellow}, {Yellow, Orange});
    m_scoreLabel.setColor(Orange);
    enterLevel();
    m_match.scheme = zqRandomGenerator::instance()->generate(0, int(std::size(Schemes)) - 1);
}

QString zqBirdFlightVisualizer::scoreText() const
{
    return m_match.score > 0 ? QString::number(m_match.score) : QString();
}

void zqBirdFlightVisualizer::enterLevel()
{
    const int index = m_match.level - 1;
    const int late = index - int(std::size(Levels));
    const int gap
        = late < 0 ? index : zqRandomGenerator::instance()->generate(FirstLateGap, int(std::size(Levels)) - 1);
    m_match.smallestGap = Levels[gap].smallestGap;
    m_match.largestGap = Levels[gap].largestGap;
    m_match.gapShift = late < 0 ? Levels[gap].gapShift : LateShifts[std::min(late, int(std::size(LateShifts)) - 1)];
    m_match.pairsLeft = std::min(3 * m_match.level, 15) + 5;
    m_match.scheme = (m_match.scheme + 1) % int(std::size(Schemes));
    beginLevel();
}

/// Also after the bird was out of energy: what it has passed of the level stays passed.
void zqBirdFlightVisualizer::beginLevel()
{
    m_match.stage = Flying;
    m_match.areColorsRunning = false;
    m_match.bird.refresh();
    m_match.colors.assign(std::begin(FreshColors), std::end(FreshColors));
    m_match.colors.insert(m_match.colors.end(), Schemes[m_match.scheme].begin(), Schemes[m_match.scheme].end());
    m_match.gapBottom = randRange(-1, 1);
    m_match.pairs.assign(PairsInSight, {});
    for (int i = 0; i < PairsInSight; ++i)
        placePair(m_match.pairs[size_t(i)], 2 + PairDistance * float(i), false);
    m_scoreLabel.setText({});
    m_captions.setHeight(zqCaptions::AcrossMiddle);
    m_captions.accompany().show(tr("LVL %1").arg(m_match.level), {}, 0);
}

/// Who has paused knows the level.
void zqBirdFlightVisualizer::onGamePause()
{
    if (m_match.stage == Flying)
        m_captions.accompany();
}

/// Its gap lies near that of the pair before.
void zqBirdFlightVisualizer::placePair(Pair& pair, float x, bool isEmpty)
{
    float& bottom = m_match.gapBottom;
    float& size = m_match.gapSize;
    size = randRange(m_match.smallestGap, m_match.largestGap);
    bottom = std::clamp(bottom + randRange(-m_match.gapShift, m_match.gapShift), -Rim, Rim - size);
    pair = {x, PipeWidth * std::min(size, 1.0f), {{true, bottom + size, isEmpty}, {false, bottom, isEmpty}}, isEmpty};
}

void zqBirdFlightVisualizer::step()
{
    bool flaps = false;
    while (const int key = m_keys.takeNextKey()) {
        m_match.key = key;
        flaps = true;
    }
    if (m_match.stage == Flying)
        return flyOn(flaps);
    if (--m_match.stageSteps > 0)
        return;
    if (m_match.stage == Turning)
        return beginLevel();
    m_match.stage = Turning;
    m_match.stageSteps = TurnSteps;
    m_captions.setHeight(zqCaptions::AroundMiddle);
    m_captions.accompany().show(tr("SCORE"), QString::number(m_match.score), 0);
}

void zqBirdFlightVisualizer::flyOn(bool flaps)
{
    const bool wasInvincible = m_match.bird.power() == Bird::Invincibility;
    m_match.bird.step(flaps, m_keys.isHeld(Qt::Key(m_match.key)));
    if (wasInvincible && m_match.bird.power() == Bird::None)
        m_match.colors = Schemes[m_match.scheme];
    usePower();
    movePairs();
    moveSonar();
    touchPipes();
    moveBox();
}

/// A level ends with some pairs that aren't there, so that the next one begins with a clear view.
void zqBirdFlightVisualizer::movePairs()
{
    constexpr int EmptyPairs = 2;
    for (Pair& pair : m_match.pairs) {
        pair.x -= PipeSpeed;
        const float end = pair.x + pair.width;
        if (!pair.isPassed && end < Bird::X - Bird::Radius)
            passPair(pair);
        if (end >= -1)
            continue;
        if (--m_match.pairsLeft < 0) {
            ++m_match.level;
            return enterLevel();
        }
        placePair(pair, pair.x + PairsInSight * PairDistance, m_match.pairsLeft <= EmptyPairs);
    }
}

void zqBirdFlightVisualizer::passPair(Pair& pair)
{
    pair.isPassed = true;
    m_scoreLabel.showScore(++m_match.score);
    m_captions.accompany();
    const int tweet = TweetASound + zqRandomGenerator::instance()->generate(0, 5);
    if (tweet <= TweetCSound) // as often it says nothing
        m_soundEffects.play(tweet);
    if (m_match.bird.power() == Bird::Sonar)
        m_match.sonar = {true, m_match.bird.position() + zqVec2(0.15f, 0)};
}

void zqBirdFlightVisualizer::usePower()
{
    const Bird& bird = m_match.bird;
    for (Pair& pair : m_match.pairs) {
        for (Pipe& pipe : pair.pipes) {
            const zqRect box = pair.box(pipe);
            const float height = bird.position().y;
            if (bird.power() == Bird::Widening)
                pipe.shorten(Rim);
            if (bird.power() != Bird::Laser || pipe.dead || !box.contains({box.left(), height}))
                continue;
            pipe.dead = box.left() > Bird::X;
        }
    }
}

/// The wave eats into the pipes that it passes.
void zqBirdFlightVisualizer::moveSonar()
{
    Thing& sonar = m_match.sonar;
    sonar.middle.x += SonarSpeed;
    sonar.isThere &= sonar.middle.x < 1;
    if (!sonar.isThere)
        return;
    const zqRect wave(sonar.middle.x - Bird::Radius, sonar.middle.y - Bird::Radius, 2 * Bird::Radius, 2 * Bird::Radius);
    for (Pair& pair : m_match.pairs)
        for (Pipe& pipe : pair.pipes)
            if (wave.overlaps(pair.box(pipe)))
                pipe.shorten(1);
}

void zqBirdFlightVisualizer::touchPipes()
{
    Bird& bird = m_match.bird;
    bool isTouching = false;
    for (const Pair& pair : m_match.pairs)
        for (const Pipe& pipe : pair.pipes)
            isTouching |= !pipe.dead && bird.box().overlaps(pair.box(pipe));
    if (!isTouching || bird.power() == Bird::Invincibility)
        return;
    addEffect(std::make_unique<Scrap>(bird.position()));
    if (!bird.endure())
        endFlight();
}

void zqBirdFlightVisualizer::endFlight()
{
    m_match.bird.losePower();
    m_match.sonar = {};
    m_match.stage = Freezing;
    m_match.stageSteps = FreezeSteps;
}

/// It comes in the middle of the newest gap.
void zqBirdFlightVisualizer::moveBox()
{
    Thing& box = m_match.box;
    if (--m_match.untilBox <= 0) {
        m_match.untilBox = BoxSteps;
        const auto isNearer = [](const Pair& a, const Pair& b) {
            return a.x < b.x;
        };
        const Pair& newest = *std::max_element(m_match.pairs.begin(), m_match.pairs.end(), isNearer);
        box = {true, {newest.x + newest.width / 2, m_match.gapBottom + m_match.gapSize / 2}};
    }
    box.middle.x -= PipeSpeed;
    const zqVec2 corner = box.middle - BoxSize / 2;
    if (box.isThere && m_match.bird.power() == Bird::None
        && m_match.bird.box().overlaps({corner.x, corner.y, BoxSize.x, BoxSize.y}))
        takeBox();
}

/// The box flies on: who still touches it when the power is over takes another one.
void zqBirdFlightVisualizer::takeBox()
{
    constexpr Bird::Power Powers[]
        = {Bird::Invincibility, Bird::Jet, Bird::Widening, Bird::Widening, Bird::Laser, Bird::Sonar, Bird::Energy};
    m_match.bird.give(pick(Powers));
    m_match.areColorsRunning = true;
    if (m_match.bird.power() == Bird::Invincibility)
        m_soundEffects.play(InvincibilitySound);
}

void zqBirdFlightVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    const float part = m_match.stage == Flying ? ahead() : 0;
    const zqVec2 way(-PipeSpeed * part, 0);
    m_renderer->pushMatrix();
    if (m_match.stage == Turning)
        m_renderer->rotate(-2 * zqMaths::Pi * (1 - (float(m_match.stageSteps) - ahead()) / TurnSteps));
    for (const Pair& pair : m_match.pairs)
        drawPair(pair, pair.x + way.x);
    if (m_match.box.isThere)
        m_images.image("box").draw(m_renderer, {m_match.box.middle + way});
    if (m_match.sonar.isThere)
        m_images.image("sonar").draw(m_renderer, {m_match.sonar.middle + zqVec2(SonarSpeed * part, 0)});
    drawBird(part);
    m_renderer->popMatrix();
    if (m_match.stage != Turning)
        m_scoreLabel.innerDraw(m_renderer);
}

const std::vector<unsigned>& zqBirdFlightVisualizer::colors() const
{
    if (m_match.stage == Turning)
        return DeadColors;
    return m_match.bird.power() == Bird::Invincibility ? zqRainbow::Colors : m_match.colors;
}

/// Colours run along the pipes as long as they can't hurt, but for those of a new level.
void zqBirdFlightVisualizer::drawPair(const Pair& pair, float x) const
{
    if (x > 1)
        return;
    const bool isRunning = m_match.areColorsRunning && m_match.bird.power() == Bird::Invincibility;
    const std::vector<unsigned>& colors = this->colors();
    for (const Pipe& pipe : pair.pipes) {
        if (pipe.dead)
            continue;
        const float edge = pipe.hangs ? 1 : -1;
        auto color = isRunning ? size_t(m_seconds * ColorsPerSecond) : 0;
        zqVec2 from(x, edge);
        m_renderer->begin(OL_LINESTRIP);
        m_renderer->vertex(from.x, from.y, colors[color % colors.size()]);
        for (const zqVec2 to : {zqVec2(x, pipe.end), {x + pair.width, pipe.end}, {x + pair.width, edge}}) {
            const int pieces = std::max(1, int(std::ceil(from.distance(to) / ColorLength)));
            for (int i = 1; i <= pieces; ++i) {
                const zqVec2 place = from + (to - from) * (float(i) / float(pieces));
                m_renderer->vertex(place.x, place.y, colors[++color % colors.size()]);
            }
            from = to;
        }
        m_renderer->end();
    }
}

/// Its nose follows its flight; it turns pink as its energy goes.
void zqBirdFlightVisualizer::drawBird(float part) const
{
    const Bird& bird = m_match.bird;
    const zqVec2 place = bird.position() + zqVec2(0, bird.rise() * part);
    const float angle = zqMaths::map(bird.rise(), -0.2f, 0.2f, -1.309f, 1.309f, true);
    const zqPaint paint = [&](unsigned color, const zqVec2& point) {
        const float height = (point.y + Bird::Radius) / (2 * Bird::Radius);
        return zqColorUtil::mix(Pink, color == 1 ? zqColorUtil::mix(Orange, Yellow, height) : color, bird.energy());
    };
    m_images.image("bird").draw(m_renderer, {place, angle}, paint);
    m_images.image("wing").draw(m_renderer, {place, angle + bird.wingAngle()}, paint);
    if (bird.power() != Bird::None)
        drawPower(place);
}

/// What is left of it above the bird, and the flame or the beam.
void zqBirdFlightVisualizer::drawPower(const zqVec2& bird) const
{
    const float half = m_match.bird.powerPart() / 10;
    const float height = bird.y + 0.15f;
    m_renderer->line(bird.x - half, height, bird.x + half, height, 0xFFFFFF);
    if (m_match.bird.power() == Bird::Laser)
        zqRainbow::drawLine(m_renderer, {{bird.x + Bird::Radius, bird.y}, {1, bird.y}}, 1.5f * m_seconds, -1);
    if (m_match.bird.power() != Bird::Jet)
        return;
    const unsigned color = randRange(0, 1) < 0.5f ? Yellow : 0xFF0000;
    m_renderer->begin(OL_LINESTRIP);
    m_renderer->vertex(bird.x - Bird::Radius, bird.y, color);
    m_renderer->vertex(bird.x - 2 * Bird::Radius + randRange(0, 0.025f), bird.y - Bird::Radius - 0.03f, color);
    m_renderer->vertex(bird.x, bird.y - Bird::Radius, color);
    m_renderer->end();
}
