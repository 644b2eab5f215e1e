#include "zqHybridColorPalette.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMusicManager.h"
#include "zqTempoAC.h"

#include <cmath>

using Matrix = std::array<float, 9>;

static constexpr std::array<Matrix, 4> Palettes = {{
    {0, 1, 0, 0.5f, 1, 0.5f, 0, 0.5f, 0},
    {1, 0, 0, 1, 0.5f, 0.25f, 0.75f, 0.75f, 0},
    {0.75f, 0.75f, 0.75f, 0, 0, 1, 0, 0.75f, 0.75f},
    {0.25f, 1, 0.25f, 0, 0.75f, 0.5f, 0, 0, 1},
}};

void zqHybridColorPalette::process(const zqMusicManager* music)
{
    const float beat = music->m_tempoAc40->beatPulse;
    int index = m_index;
    if (beat >= 1 && music->m_hybridPulse > 0.25f)
        ++index;
    if (music->m_tempoAc117->beatPulse >= 1 && music->m_hybridFresh > 0.5f)
        ++index;
    set(index, 0.5f * std::cos(2 * float(M_PI) * beat) + 0.5f);
}

void zqHybridColorPalette::set(int index, float blend)
{
    m_index = index % int(Palettes.size());
    m_blend = blend;
    const Matrix& from = Palettes[m_index];
    const Matrix& to = Palettes[(m_index + 1) % Palettes.size()];
    for (size_t i = 0; i < m_matrix.size(); ++i)
        m_matrix[i] = zqColorUtil::lerpF(from[i], to[i], m_blend);
}

void zqHybridColorPalette::colorize(float& r, float& g, float& b) const
{
    const Matrix& m = m_matrix;
    const float red = m[0] * r + m[3] * g + m[6] * b;
    const float green = m[1] * r + m[4] * g + m[7] * b;
    const float blue = m[2] * r + m[5] * g + m[8] * b;
    r = clamp01(red);
    g = clamp01(green);
    b = clamp01(blue);
}
