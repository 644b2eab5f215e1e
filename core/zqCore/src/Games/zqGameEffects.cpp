#include "zqGameEffects.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"
#include "zqStreak.h"

static constexpr float ExplosionSeconds = 0.25f;
static constexpr float SparkRadius = 0.1f;
static constexpr float SparkleSeconds = 0.25f;
static constexpr float SparkleLength = 0.05f;
static constexpr float SmokeSeconds = 0.5f;
static constexpr float SmokeRadius = 0.08f;
static constexpr float SparkTail = 0.07f; ///< seconds of its flight
static constexpr float SparkDrag = 0.3f;
static constexpr float SparkFade = 0.5f; ///< a beam shows less than half light as none
static constexpr int ArrivalLines = 3;
static constexpr float ArrivalLength = 0.16f;
static constexpr float ArrivalFar = 0.14f; ///< from the place to the lines
static constexpr float ArrivalNear = 0.04f;
static constexpr float ArrivalClosing = 0.25f; ///< seconds at the end
static constexpr float ArrivalTurn = 8; ///< radians a second of the first line; the second turns twice as fast

zqExplosionEffect::zqExplosionEffect(const zqVec2& centre, unsigned color, float radius)
    : m_color(color)
    , m_radius(radius)
{
    position = centre;
    setLifetime(ExplosionSeconds);
}

void zqExplosionEffect::draw(zqRendererOpenlase* renderer)
{
    renderer->drawCircle(position.x, position.y, m_radius * getLifetimePercentage(), m_color);
}

zqFireworkEffect::zqFireworkEffect(const zqVec2& centre, float angle)
    : m_color(zqColorUtil::colorForStep(angle / zqMaths::TwoPi, 0))
{
    position = centre;
    velocity = zqVec2(std::cos(angle), std::sin(angle)) * zqMaths::rndFloatBetween(0.5f, 1);
    setLifetime(zqMaths::rndFloatBetween(0.3f, 0.5f));
}

void zqFireworkEffect::draw(zqRendererOpenlase* renderer)
{
    renderer->drawCircle(position.x, position.y, SparkRadius * getLifetimePercentage(), m_color);
}

zqSparkleEffect::zqSparkleEffect(const zqVec2& centre)
    : m_angle(zqMaths::rndFloatBetween(0, zqMaths::TwoPi))
{
    position = centre;
    setLifetime(SparkleSeconds);
}

void zqSparkleEffect::draw(zqRendererOpenlase* renderer)
{
    const zqVec2 arm = zqVec2(std::cos(m_angle), std::sin(m_angle)) * (SparkleLength / 2);
    const zqVec2 from = position - arm;
    const zqVec2 to = position + arm;
    renderer->line(from.x, from.y, to.x, to.y, 0xFFFFFF);
}

zqSmokeEffect::zqSmokeEffect(const zqVec2& centre)
{
    position = centre;
    setLifetime(SmokeSeconds);
}

void zqSmokeEffect::draw(zqRendererOpenlase* renderer)
{
    const float age = 1 - getLifetimePercentage();
    const int color = zqColorUtil::lerpInt(0xFFFFFF, 0, age * SparkFade);
    renderer->drawCircle(position.x, position.y, SmokeRadius * age, color);
}

zqSparksEffect::zqSparksEffect(
    const zqVec2& centre, int count, float speed, float seconds, const std::vector<unsigned>& colors, Flight flight)
    : m_drag(flight == Even ? 0 : SparkDrag)
{
    position = centre;
    setLifetime(seconds);
    for (int i = 0; i < count; ++i) {
        const float angle = zqMaths::TwoPi * (float(i) + randRange(0, 1)) / float(count);
        m_sparks.push_back({zqVec2(std::cos(angle), std::sin(angle)) * (speed * randRange(0.5f, 1)),
            seconds * (flight == Even ? 1 : randRange(0.5f, 1)), colors.empty() ? 0xFFFFFF : pick(colors)});
    }
}

void zqSparksEffect::draw(zqRendererOpenlase* renderer)
{
    renderer->begin(OL_POINTS);
    for (const Spark& spark : m_sparks) {
        const float age = (totalLifetime - lifetime) / spark.seconds;
        if (age >= 1)
            continue;
        const auto at = [&](float age) {
            return position + spark.velocity * (spark.seconds * age * (1 - m_drag * age));
        };
        const auto color = unsigned(zqColorUtil::lerpInt(int(spark.color), 0, age * SparkFade));
        const float tail = std::min(age, SparkTail / spark.seconds);
        addStreak(renderer, at(age - tail), at(age), color);
    }
    renderer->end();
}

zqArrivalEffect::zqArrivalEffect(const zqVec2& centre, float seconds, const std::vector<unsigned>& colors)
    : m_colors(colors)
{
    position = centre;
    setLifetime(seconds);
}

void zqArrivalEffect::draw(zqRendererOpenlase* renderer)
{
    const float closed = 1 - std::min(1.0f, lifetime / ArrivalClosing);
    const float distance = ArrivalFar + (ArrivalNear - ArrivalFar) * closed * closed * closed;
    for (int i = 0; i < ArrivalLines; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / ArrivalLines - ArrivalTurn * float(i + 1) * lifetime;
        const zqVec2 out(std::sin(angle), -std::cos(angle));
        const zqVec2 middle = position + out * distance;
        const zqVec2 arm = zqVec2(-out.y, out.x) * (ArrivalLength / 2);
        const unsigned color = m_colors.empty() ? 0xFFFFFF : m_colors[size_t(i) % m_colors.size()];
        renderer->line(middle.x - arm.x, middle.y - arm.y, middle.x + arm.x, middle.y + arm.y, color);
    }
}
