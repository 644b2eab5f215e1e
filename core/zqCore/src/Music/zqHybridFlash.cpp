#include "zqHybridFlash.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqTempoAC.h"
#include "zqTempoTracker.h"

#include <QDebug>

#include <cmath>
#include <numeric>

static constexpr int FlashOptions = 6;
static constexpr int FlashHues = 3; ///< green, red, blue
static constexpr float LitFrom = 0.01f;
static constexpr int ShuffleRest = 14; ///< blocks between two shuffles
static constexpr float ShuffleEnergy = 0.15f;
static constexpr int ShuffleSwaps = 8;

zqHybridFlash::zqHybridFlash()
{
    std::iota(order.begin(), order.end(), 0);
    lit.fill(true);
    saturation.fill(1);
}

/// A wave that is 1 at 0 and 1, and 0 in between.
static float wave(float turns)
{
    return 0.5f * std::cos(2 * float(M_PI) * turns) + 0.5f;
}

static float blend(const zqSelector& selector, const std::array<float, FlashOptions>& values)
{
    return zqColorUtil::lerpF(values[selector.previous], values[selector.target], selector.progress);
}

float zqHybridFlash::process(const zqMusicManager* music)
{
    const float power = music->volumePowerPost();
    const float energy = (0.5f * music->m_tempoAc175->beatPulse + power + music->m_hybridFresh) / 2.5f;
    const float step = music->m_tempoAc40->phaseStep;
    shuffleOnBeat(music, energy);

    const float glow = clamp01(2 * power + music->m_hybridWarm - 1);
    const std::array<float, FlashOptions> brightnesses
        = {clamp01(1 - 2 * music->m_musicReactor3->walkerOutput), glow, clamp01(2 * music->m_musicReactor4->output - 1),
            wave(music->m_tempoAc20->phase), wave(music->m_tempoAc40->beatPulse), 1};
    const std::array<float, FlashOptions> saturations = {1, 1, 1, 1, 1, 1 - glow};

    for (int i = 0; i < Slots; ++i) {
        // Half of the slots at a time hardly follow the energy, so that not all of them change at once.
        const float optionDamping = coin() ? 1 : random();
        const float hueDamping = coin() ? 0 : random();
        m_optionSelectors[i].process(random(), FlashOptions, energy - optionDamping, 0.35f, 0.55f, 1.11f, step);
        m_hueSelectors[i].process(random(), FlashHues, hueDamping * energy, 0.25f, 0.65f, 1.11f, 0.25f * step);

        const int degrees = int((1 - 0.33f * (m_hueSelectors[i].value - 1)) * 360) % 360;
        brightness[i] = blend(m_optionSelectors[i], brightnesses);
        hue[i] = degrees / 360.0f;
        saturation[i] = blend(m_optionSelectors[i], saturations);
        lit[i] = brightness[i] > LitFrom;
        m_colors[i] = int(zqColorUtil::colorHSV(degrees, saturation[i], brightness[i]));
    }
    return hue[Slots - 1];
}

void zqHybridFlash::shuffleOnBeat(const zqMusicManager* music, float energy)
{
    const bool rested = m_blocksSinceShuffle++ > ShuffleRest;
    if (!rested || energy <= ShuffleEnergy || music->tempoTrackerSlow()->output() < 1)
        return;
    for (int i = 0; i < ShuffleSwaps; ++i)
        std::swap(order[m_random() % Slots], order[m_random() % Slots]);
    m_blocksSinceShuffle = 0;
}

bool zqHybridFlash::coin()
{
    return random() < 0.5f;
}

float zqHybridFlash::random()
{
    return float(m_random()) / float(m_random.max());
}

int zqHybridFlash::getColor(int pos) const
{
    const int slot = pos & (Slots - 1);
    return lit[slot] ? m_colors[slot] : 0;
}

int zqHybridFlash::getColor(int pos, int limit, int count) const
{
    if (!lit[pos & (Slots - 1)])
        return 0;
    int before = 0;
    for (const int slot : order) {
        if (slot == pos)
            return getColor(pos);
        if (slot < limit && lit[slot] && ++before >= count)
            return 0;
    }
    qDebug("error hybrid flash 4f920");
    return 0xFF0000;
}
