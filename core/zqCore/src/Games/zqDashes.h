#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// Short straight lines, as shots, all in one stroke while this lives. Who has an open stroke uses zqStreak.h.
class zqDashes
{
public:
    explicit zqDashes(zqRendererOpenlase* renderer);
    ~zqDashes();
    zqDashes(const zqDashes&) = delete;
    zqDashes& operator=(const zqDashes&) = delete;

    void add(const zqVec2& from, const zqVec2& to, unsigned color);

private:
    zqRendererOpenlase* m_renderer;
};
