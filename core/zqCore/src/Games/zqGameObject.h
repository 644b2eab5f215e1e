#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// A thing that lives for a while in a game's picture: it flies on, draws itself, and the rules know nothing of it.
class zqGameObject
{
public:
    virtual ~zqGameObject() = default;

    /// Moves the object by `seconds`.
    void update(float seconds);
    virtual void draw(zqRendererOpenlase* renderer) = 0;

    /// Seconds until the object is dead.
    void setLifetime(float seconds);
    /// What is left of the lifetime, 1 to 0; 0 without one.
    float getLifetimePercentage() const;
    bool isDead() const { return totalLifetime > 0 && lifetime <= 0; }

protected:
    zqVec2 position;
    zqVec2 velocity; ///< a second
    float lifetime = 0; ///< seconds left
    float totalLifetime = 0;
};
