#pragma once

#include "zqPose.h"

#include <QList>

class zqRendererOpenlase;

/// A moving thing of a game: a box with velocity and lifetime. A plain value; games copy it and use its fields.
class zqGameObject
{
public:
    zqGameObject();
    virtual ~zqGameObject() = default;

    /// Puts everything but the size back to its start.
    virtual void init();

    /// Moves the object by `seconds`; nothing while it is not active.
    void update(float seconds);
    void draw(zqRendererOpenlase* renderer);

    /// Whether the boxes overlap; this one is taken 0.01 lower at its top and higher at its bottom.
    bool overlaps(const zqGameObject& other) const;
    bool overlaps(const zqVec2& point) const;
    zqVec2 center() const { return position + size / 2; }
    /// Its middle and its rotation, so long after the last update.
    zqPose pose(float seconds = 0) const { return {center() + velocity * seconds, rotation}; }

    /// Seconds until the object is dead.
    void setLifetime(float seconds);
    /// What is left of the lifetime, 1 to 0; 0 without one.
    float getLifetimePercentage() const;
    float getTimeAlive() const { return timeAlive; }

    /// Adds a polyline to the open stroke, n points a segment, its colours running along the list from end to end.
    /// From 2 repeats on the corners are held that long, the ends half as long.
    static void drawVertexRainbow(
        zqRendererOpenlase* renderer, const QList<zqVec2>& points, const QList<int>& colors, int n, int repeat);

    zqVec2 position; ///< lower left corner
    zqVec2 size;
    zqVec2 velocity; ///< a second
    zqVec2 acceleration; ///< a second
    float rotation = 0;
    bool active = true; ///< moves
    bool visible = true;
    bool dead = false; ///< its lifetime is over, or the game ended it
    bool clampToScreen = false; ///< stays inside -1 to 1
    bool gravity = false;
    float gravityScale = 1;
    int id; ///< unlike that of any other object made
    float lifetime = 0; ///< seconds left
    float totalLifetime = 0;
    float timeAlive = 0; ///< seconds

protected:
    /// The last step of `update`: a velocity set here moves the object from the next step on.
    virtual void updateGameObject(float /*seconds*/) { }
    virtual void drawGameObject(zqRendererOpenlase*) { }
};
