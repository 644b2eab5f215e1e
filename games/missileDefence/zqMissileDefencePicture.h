#pragma once

#include "zqColormapManager.h"
#include "zqMissileDefenceMissile.h"
#include "zqMissileDefencePlayerAsset.h"
#include "zqMissileDefencePlayerTarget.h"

class zqRendererOpenlase;

/// How "Zeriv Edorozi A" looks: each kind of thing has a colour map of its own.
class zqMissileDefencePicture
{
public:
    void load();
    void advance(float seconds) { m_seconds += seconds; }

    /// Cities and silos from left to right.
    void drawSkyline(zqRendererOpenlase* renderer, const std::vector<zqMissileDefencePlayerAsset>& assets) const;
    void drawMissile(zqRendererOpenlase* renderer, const zqMissileDefenceMissile& missile, float ahead) const;
    /// A cross, in a ring as large as a blast becomes.
    void drawTarget(zqRendererOpenlase* renderer, const zqMissileDefencePlayerTarget& target) const;

private:
    void drawRuin(zqRendererOpenlase* renderer, const zqMissileDefencePlayerAsset& asset) const;
    void drawCity(zqRendererOpenlase* renderer, const zqMissileDefencePlayerAsset& city) const;
    void drawSilo(zqRendererOpenlase* renderer, const zqMissileDefencePlayerAsset& silo) const;
    void drawTrail(zqRendererOpenlase* renderer, const zqVec2& from, const zqVec2& to) const;
    void drawUfo(zqRendererOpenlase* renderer, const zqVec2& place) const;
    void drawBlast(zqRendererOpenlase* renderer, const zqMissileDefenceMissile& missile, float ahead) const;
    unsigned blastColor(const zqMissileDefenceMissile& missile, float share) const;
    /// Entry of a map that runs on with time.
    unsigned running(const zqColormap& map, int entries, int offset = 0) const;
    /// Another entry every second.
    unsigned changing(const zqColormap& map, float radians) const;

    float m_seconds = 0;
    zqColormap m_cities, m_silos, m_ring, m_trails, m_ufos, m_fires, m_heads;
};
