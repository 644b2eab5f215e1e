#include "zqMissileDefencePicture.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

static constexpr unsigned Red = 0xFF0000;
static constexpr unsigned Yellow = 0xFFFF00;
static constexpr unsigned Green = 0x00FF00;
static constexpr unsigned Flame = 0xFFF600;
static constexpr unsigned EnemyColor = 0x00FFFF;
static constexpr float HeadSize = 0.01f;
static constexpr int HeadPoints = 16;
static constexpr int FlashSteps = 12; ///< of a blast

static zqColormap colormap(const QString& name)
{
    zqColormapManager& maps = zqColormapManager::getInstance();
    if (!maps.existColormap(name))
        maps.loadColormap(":/colormaps/" + name + ".json");
    return maps.getColormap(name);
}

/// The same hue as bright as it gets: dark colours can't be seen in a beam.
static unsigned inFullLight(unsigned color)
{
    float r = float(color >> 16 & 0xFF) / 255, g = float(color >> 8 & 0xFF) / 255, b = float(color & 0xFF) / 255;
    const float strongest = std::max({r, g, b, 1.0f / 255});
    return zqColorUtil::colorRGBf(r / strongest, g / strongest, b / strongest);
}

void zqMissileDefencePicture::load()
{
    m_cities = colormap("cool");
    m_silos = colormap("kgy");
    m_ring = colormap("yLOrRd");
    m_trails = colormap("winter");
    m_ufos = colormap("summer");
    m_fires = colormap("hot");
    m_heads = colormap("jet");
}

unsigned zqMissileDefencePicture::running(const zqColormap& map, int entries, int offset) const
{
    return inFullLight(map.elementAt((int(m_seconds * 30) + offset) % entries));
}

void zqMissileDefencePicture::drawSkyline(
    zqRendererOpenlase* renderer, const std::vector<zqMissileDefencePlayerAsset>& assets) const
{
    for (const zqMissileDefencePlayerAsset& asset : assets) {
        renderer->begin(OL_LINESTRIP);
        if (!asset.isStanding())
            drawRuin(renderer, asset);
        else if (asset.type == zqMissileDefencePlayerAsset::Silo)
            drawSilo(renderer, asset);
        else
            drawCity(renderer, asset);
        renderer->end();
    }
}

void zqMissileDefencePicture::drawRuin(zqRendererOpenlase* renderer, const zqMissileDefencePlayerAsset& asset) const
{
    const bool isSilo = asset.type == zqMissileDefencePlayerAsset::Silo;
    const bool isBurning = asset.state == zqMissileDefencePlayerAsset::Destroyed;
    const unsigned color = isBurning ? Yellow : Red;
    const float height = isBurning ? 0.06f : 0.02f;
    const float width = isSilo ? 0.1f : 0.28f;
    renderer->vertex(asset.x - width, Ground, color);
    renderer->vertex(asset.x - (isSilo ? 0.04f : 0.1f), Ground + height, color);
    renderer->vertex(asset.x + (isSilo ? 0.06f : 0.1f), Ground + height / 2, color);
    renderer->vertex(asset.x + width, Ground, color);
}

unsigned zqMissileDefencePicture::changing(const zqColormap& map, float radians) const
{
    return map.getColorByGradient(std::sin(radians * std::floor(m_seconds)));
}

/// Its roofs tell how many hits it has taken.
void zqMissileDefencePicture::drawCity(zqRendererOpenlase* renderer, const zqMissileDefencePlayerAsset& city) const
{
    const unsigned walls = changing(m_cities, 6);
    const unsigned roofs[]{walls, 0xFFB600, 0xAAFF00, 0x00F2FF};
    const std::vector<zqVec2> outline = city.cityOutline();
    for (size_t i = 0; i < outline.size(); ++i) {
        const bool endsRoof = i == 2 || i == 4 || i == 6;
        renderer->vertex(outline[i].x, outline[i].y, endsRoof ? roofs[city.lives] : walls);
    }
}

/// A tent as high and as wide as the missiles left in it.
void zqMissileDefencePicture::drawSilo(zqRendererOpenlase* renderer, const zqMissileDefencePlayerAsset& silo) const
{
    const unsigned color = inFullLight(changing(m_silos, 2));
    const float width = 0.1f - 0.0075f * float(zqMissileDefencePlayerAsset::FullSilo - silo.missiles);
    renderer->vertex(silo.x - width, Ground, color);
    const float tip = Ground + 0.015f * float(silo.missiles + 1);
    renderer->vertex(silo.x, tip, color);
    renderer->vertex(silo.x, tip, m_silos.getColorByGradient(1), 4);
    renderer->vertex(silo.x + width, Ground, color);
}

void zqMissileDefencePicture::drawMissile(
    zqRendererOpenlase* renderer, const zqMissileDefenceMissile& missile, float ahead) const
{
    if (!missile.isFlying())
        return drawBlast(renderer, missile, ahead);
    const zqVec2 place = missile.place(ahead);
    if (missile.type == zqMissileDefenceMissile::Ufo)
        return drawUfo(renderer, place);
    const bool isEnemy = missile.type == zqMissileDefenceMissile::Enemy;
    if (isEnemy)
        drawTrail(renderer, missile.origin, place);
    renderer->drawPoints(
        place.x, place.y, isEnemy ? EnemyColor : running(m_heads, m_heads.size()), HeadPoints, HeadSize);
}

void zqMissileDefencePicture::drawTrail(zqRendererOpenlase* renderer, const zqVec2& from, const zqVec2& to) const
{
    renderer->begin(OL_LINESTRIP);
    renderer->vertex(from.x, from.y, m_trails.blend(0));
    renderer->vertex(to.x, to.y, m_trails.getColorByGradient(std::sin(2 * from.distance(to))));
    renderer->end();
}

void zqMissileDefencePicture::drawUfo(zqRendererOpenlase* renderer, const zqVec2& place) const
{
    const unsigned color = running(m_ufos, m_ufos.size() / 2);
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner :
        {zqVec2(-0.1f, 0), zqVec2(-0.045f, 0), zqVec2(0, 0.045f), zqVec2(0.045f, 0), zqVec2(0.1f, 0)})
        renderer->vertex(place.x + corner.x, place.y + corner.y, corner.y > 0 ? 0xFFFFFF : color);
    renderer->end();
}

unsigned zqMissileDefencePicture::blastColor(const zqMissileDefenceMissile& missile, float share) const
{
    switch (missile.type) {
    case zqMissileDefenceMissile::Interceptor:
        return inFullLight(m_fires.blend(share));
    case zqMissileDefenceMissile::Ufo:
        return inFullLight(m_heads.blend(share));
    case zqMissileDefenceMissile::Enemy:
        break;
    }
    return zqColorUtil::mix(Flame, Red, share);
}

/// A growing ring, with a flash in its middle where something was hit.
void zqMissileDefencePicture::drawBlast(
    zqRendererOpenlase* renderer, const zqMissileDefenceMissile& missile, float ahead) const
{
    const unsigned color = blastColor(missile, float(missile.blastAge) / zqMissileDefenceMissile::BlastSteps);
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& point : missile.blastCircle(ahead))
        renderer->vertex(point.x, point.y, color);
    renderer->end();
    if (missile.type == zqMissileDefenceMissile::Interceptor || missile.blastAge > FlashSteps)
        return;
    const float share = float(missile.blastAge) / FlashSteps;
    const float burnt = float(missile.blastAge) / zqMissileDefenceMissile::BlastSteps;
    const zqVec2 place = missile.place();
    renderer->drawPoints(place.x, place.y,
        missile.type == zqMissileDefenceMissile::Ufo ? inFullLight(m_ufos.blend(burnt))
                                                     : zqColorUtil::mix(Red, Flame, share),
        HeadPoints, HeadSize + 0.1f * share);
}

void zqMissileDefencePicture::drawTarget(zqRendererOpenlase* renderer, const zqMissileDefencePlayerTarget& target) const
{
    constexpr float Arm = 0.025f;
    constexpr int Points = 16;
    const auto [x, y] = target.place;
    const unsigned color = target.flashingSteps > 0 ? Yellow : Green;
    renderer->line(x - Arm, y, x + Arm, y, color);
    renderer->line(x, y - Arm, x, y + Arm, color);
    renderer->begin(OL_POINTS);
    for (int i = 0; i <= Points; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Points;
        constexpr float Radius = zqMissileDefenceMissile::LargestBlast;
        renderer->vertex(x + Radius * std::cos(angle), y + Radius * std::sin(angle), running(m_ring, m_ring.size(), i));
    }
    renderer->end();
}
