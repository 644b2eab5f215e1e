#include "zqSelector.h"

#include "zqClamp.h"

#include <algorithm>

static constexpr float SlowestSpeed = 0.005f;
static constexpr float FastestSpeed = 0.5f;

static int optionAt(float choice, int n)
{
    return std::min(int(clamp01(choice) * float(n)), n - 1);
}

/// Starts the blend to another option.
static void startChange(zqSelector& s, int from, int to, float speed, int level)
{
    s.previous = from;
    s.target = to;
    s.progress = 0;
    s.speed = speed;
    s.level = level;
}

static void finishChange(zqSelector& s)
{
    startChange(s, s.target, s.target, 0, 0);
}

int zqSelector::process(float choice, int n, float trigger, float low, float middle, float high, float rate)
{
    n = std::max(n, 1);
    speed = std::clamp(speed, SlowestSpeed, FastestSpeed);
    progress = clamp01(progress + speed);
    cooldown = std::max(cooldown - speed, 0.f);
    if (progress >= 1)
        finishChange(*this);

    const int candidate = optionAt(choice, n);
    if (trigger >= high && level <= 2) {
        startChange(*this, n - 1 - candidate, candidate, 2 * rate, 3);
    } else if (trigger >= middle && cooldown == 0 && level <= 1) {
        if (candidate != previous) {
            startChange(*this, candidate, candidate, rate, 2);
            cooldown = 1;
        }
    } else if (trigger >= low && level < 1) {
        startChange(*this, previous, candidate, rate, 1);
    }

    weight = 1 - progress;
    value = float(target) * progress + float(previous) * weight;
    return candidate;
}

int zqSelector::process2D(float a, float b, int n, float trigger, float low, float middle, float high, float rate)
{
    n = std::max(n, 1);
    const int last = n * n - 1;
    progress += speed;
    if (progress >= 1)
        finishChange(*this);
    cooldown = std::max(cooldown - rate, 0.f);

    int option = optionAt(b, n) + n * optionAt(a, n);
    if (trigger >= high && level <= 2) {
        startChange(*this, last - option, option, rate, 3);
    } else if (trigger >= middle && cooldown == 0 && level <= 1) {
        if (option == previous)
            option = n % 2 ? last - option : option ^ 1;
        startChange(*this, previous, option, rate / 2, 2);
    } else if (trigger >= low && level == 0) {
        startChange(*this, previous, option, rate / 4, 1);
    }
    weight = 1 - progress;
    return option;
}
