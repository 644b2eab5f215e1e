#include "zqGameEffects.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

static constexpr float ExplosionSeconds = 0.25f;
static constexpr float SparkRadius = 0.1f;
static constexpr float SparkleSeconds = 0.25f;
static constexpr float SparkleLength = 0.05f;
static constexpr float SparkleTurn = 6 * zqMaths::TwoPi; ///< radians a second
static constexpr float SmokeSeconds = 0.5f;
static constexpr float SmokeRadius = 0.08f;
static constexpr unsigned SmokeColor = 0x808080;

zqExplosionEffect::zqExplosionEffect(const zqVec2& centre, unsigned color, float radius)
    : m_color(color)
    , m_radius(radius)
{
    position = centre;
    setLifetime(ExplosionSeconds);
}

void zqExplosionEffect::drawGameObject(zqRendererOpenlase* renderer)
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

void zqFireworkEffect::drawGameObject(zqRendererOpenlase* renderer)
{
    renderer->drawCircle(position.x, position.y, SparkRadius * getLifetimePercentage(), m_color);
}

zqSparkleEffect::zqSparkleEffect(const zqVec2& centre)
{
    position = centre;
    rotation = zqMaths::rndFloatBetween(0, zqMaths::TwoPi);
    setLifetime(SparkleSeconds);
}

void zqSparkleEffect::updateGameObject(float seconds)
{
    rotation += SparkleTurn * seconds;
}

void zqSparkleEffect::drawGameObject(zqRendererOpenlase* renderer)
{
    const zqVec2 arm = zqVec2(std::cos(rotation), std::sin(rotation)) * (SparkleLength / 2);
    const zqVec2 from = position - arm;
    const zqVec2 to = position + arm;
    renderer->line(from.x, from.y, to.x, to.y, 0xFFFFFF);
}

zqSmokeEffect::zqSmokeEffect(const zqVec2& centre)
{
    position = centre;
    setLifetime(SmokeSeconds);
}

void zqSmokeEffect::drawGameObject(zqRendererOpenlase* renderer)
{
    const float left = getLifetimePercentage();
    renderer->drawCircle(position.x, position.y, SmokeRadius * (1 - left), zqColorUtil::lerpInt(0, SmokeColor, left));
}
