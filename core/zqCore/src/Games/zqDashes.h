#pragma once

#include "zqVec2.h"

class zqRendererOpenlase;

/// Short straight lines, as shots, all in one stroke while this lives: each costs a fifth of a line of its own.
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
