#pragma once

#include "zqGameObject.h"

#include <vector>

/// The short-lived effects that every game can add to its picture.

/// A ring that shrinks away within a quarter second.
class zqExplosionEffect : public zqGameObject
{
public:
    zqExplosionEffect(const zqVec2& centre, unsigned color, float radius);
    void draw(zqRendererOpenlase* renderer) override;

private:
    unsigned m_color;
    float m_radius;
};

/// One spark of a firework, a small ring that flies off and shrinks.
class zqFireworkEffect : public zqGameObject
{
public:
    /// Angle in radians, counter-clockwise from the right.
    zqFireworkEffect(const zqVec2& centre, float angle);
    void draw(zqRendererOpenlase* renderer) override;

private:
    unsigned m_color;
};

/// A short line at any angle.
class zqSparkleEffect : public zqGameObject
{
public:
    explicit zqSparkleEffect(const zqVec2& centre);
    void draw(zqRendererOpenlase* renderer) override;

private:
    float m_angle; ///< radians
};

/// A grey ring that grows and fades.
class zqSmokeEffect : public zqGameObject
{
public:
    explicit zqSmokeEffect(const zqVec2& centre);
    void draw(zqRendererOpenlase* renderer) override;
};

/// Points that fly off to all sides, drawn in one stroke.
class zqSparksEffect : public zqGameObject
{
public:
    enum Flight
    {
        SlowingDown, ///< and going out one after the other
        Even
    };
    /// `speed` a second is that of the fastest one, `seconds` the life of the last one.
    zqSparksEffect(const zqVec2& centre, int count, float speed, float seconds, const std::vector<unsigned>& colors,
        Flight flight = SlowingDown);
    void draw(zqRendererOpenlase* renderer) override;
    int count() const { return int(m_sparks.size()); }

private:
    struct Spark
    {
        zqVec2 velocity; ///< a second, at first
        float seconds; ///< of its life
        unsigned color;
    };
    std::vector<Spark> m_sparks; ///< by angle, so that the beam goes round
    float m_drag; ///< part of the way that they lose
};

/// Three spinning lines that close in on a place, where they end as a triangle: somebody arrives there.
class zqArrivalEffect : public zqGameObject
{
public:
    /// The lines take turns with the colours.
    zqArrivalEffect(const zqVec2& centre, float seconds, const std::vector<unsigned>& colors);
    void draw(zqRendererOpenlase* renderer) override;

private:
    std::vector<unsigned> m_colors;
};
