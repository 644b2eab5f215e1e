#include "zqBodies.h"

zqVec2 slide(const zqRect&, zqVec2 way, const std::vector<zqRect>&)
{
    return way;
}
