#include "zqDiscr.h"

#include "zqClamp.h"

#include <algorithm>

static constexpr float HoldAfterFlip = 0.5f;
static constexpr float HoldAfterJump = 1;

void zqDiscr::update(float level, float step, float t1, float t2, float t3, bool want)
{
    const auto jumpTo = [this](bool newState, float holdTime) {
        state = newState;
        position = newState ? 1 : 0;
        direction = 0;
        hold = holdTime;
    };

    position = clamp01(position + speed * direction);
    if ((direction > 0 && position >= 1) || (direction < 0 && position <= 0)) {
        state = direction > 0;
        direction = 0;
    }
    hold = std::max(hold - step, 0.f);

    if (level >= t3 && hold == 0) {
        jumpTo(!state, HoldAfterFlip);
    } else if (level >= t2 && hold == 0 && direction == 0) {
        jumpTo(want, HoldAfterJump);
    } else if (level >= t1) {
        speed = step;
        direction = want ? 1 : -1;
    }
}
