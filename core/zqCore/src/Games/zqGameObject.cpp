#include "zqGameObject.h"

#include <algorithm>

void zqGameObject::update(float seconds)
{
    position += velocity * seconds;
    lifetime -= seconds;
}

void zqGameObject::setLifetime(float seconds)
{
    lifetime = totalLifetime = seconds;
}

float zqGameObject::getLifetimePercentage() const
{
    return totalLifetime > 0 ? std::max(0.0f, lifetime) / totalLifetime : 0;
}
