#pragma once

#include "zqGameObject.h"

/// The short-lived effects that every game can add to its picture.

/// A ring that shrinks away within a quarter second.
class zqExplosionEffect : public zqGameObject
{
public:
    zqExplosionEffect(const zqVec2& centre, unsigned color, float radius);

protected:
    void drawGameObject(zqRendererOpenlase* renderer) override;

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

protected:
    void drawGameObject(zqRendererOpenlase* renderer) override;

private:
    unsigned m_color;
};

/// A short turning line.
class zqSparkleEffect : public zqGameObject
{
public:
    explicit zqSparkleEffect(const zqVec2& centre);

protected:
    void updateGameObject(float seconds) override;
    void drawGameObject(zqRendererOpenlase* renderer) override;
};

/// A grey ring that grows and fades.
class zqSmokeEffect : public zqGameObject
{
public:
    explicit zqSmokeEffect(const zqVec2& centre);

protected:
    void drawGameObject(zqRendererOpenlase* renderer) override;
};
