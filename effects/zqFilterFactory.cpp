#include "zqFilterFactory.h"

#include "Filter3dBumpy.h"
#include "Filter3dColumn.h"
#include "Filter3dCube.h"
#include "Filter3dFlag.h"
#include "Filter3dFlip.h"
#include "Filter3dGlobe.h"
#include "Filter3dGyro.h"
#include "Filter3dSeaCreature.h"
#include "Filter3dSpin.h"
#include "Filter3dTumble.h"
#include "Filter3dTwist.h"
#include "FilterBeatRing.h"
#include "FilterCircularize.h"
#include "FilterColorAcid.h"
#include "FilterColorAura.h"
#include "FilterColorBeatPri.h"
#include "FilterColorBlobs.h"
#include "FilterColorBold.h"
#include "FilterColorCycle.h"
#include "FilterColorFreq.h"
#include "FilterColorGlass.h"
#include "FilterColorLava.h"
#include "FilterColorPanels.h"
#include "FilterColorPrism.h"
#include "FilterColorRainbeam.h"
#include "FilterColorScroll.h"
#include "FilterColorShimmer2.h"
#include "FilterColorShiny.h"
#include "FilterColorSweep.h"
#include "FilterColorVolt.h"
#include "FilterColorize.h"
#include "FilterCorners.h"
#include "FilterCross.h"
#include "FilterDiffract.h"
#include "FilterDisco.h"
#include "FilterDots.h"
#include "FilterFishEye.h"
#include "FilterFog.h"
#include "FilterGlitch.h"
#include "FilterJelly.h"
#include "FilterLens.h"
#include "FilterMirage.h"
#include "FilterNoise.h"
#include "FilterOutline.h"
#include "FilterPixelate.h"
#include "FilterRipple.h"
#include "FilterRubber.h"
#include "FilterSector.h"
#include "FilterSlide.h"
#include "FilterSpiral.h"
#include "FilterSquares.h"
#include "FilterSquiggle.h"
#include "FilterTelescope.h"
#include "FilterTiles.h"
#include "FilterVignette.h"
#include "FilterWater.h"
#include "FilterWavy.h"
#include "FilterZap.h"
#include "FilterZig.h"
#include "FilterZoom.h"
#include "zqColorFilters.h"
#include "zqFilterColorDrop.h"
#include "zqFilterColorFade.h"
#include "zqFilterColorLift.h"
#include "zqShimmerFilter.h"

#include <algorithm>

namespace {

using Filter = std::unique_ptr<zqFilter>;

enum Group
{
    Ungrouped,
    Colorize, ///< only recolours, and may do so for a whole show
    Color, ///< recolours
};

constexpr int LastPlace = 100;

struct Effect
{
    const char* name; ///< the filter's own
    Filter (*make)();
    Group group = Ungrouped;
    int place = LastPlace; ///< in the list of the group; those of the same place keep the order of the table
};

/// The kind tells the variants of a filter apart.
template <class Type, auto... Kind> Filter make()
{
    return std::make_unique<Type>(Kind...);
}

struct zqEmptyFilter : zqFilter
{
    void process(zqVertex&) override { }
    QString name() const override { return tr("No Effect"); }
};

constexpr Effect Empty{"No Effect", make<zqEmptyFilter>};

/// A new effect is a filter in this folder and a line here; the build draws its icon.
constexpr Effect Effects[] = {
    {"Vignette", make<FilterVignette>},
    {"Beat Fish Eye", make<FilterFishEye>},
    {"Noise", make<FilterNoise>},
    {"Colorize Wheel", make<FilterColorize>, Colorize},
    {"Beat Zoom 1", make<FilterZoom, 1>},
    {"Beat Zoom 2", make<FilterZoom, 2>},
    {"Beat Zoom 3", make<FilterZoom, 3>},
    {"Glitch", make<FilterGlitch>},
    {"Wavy", make<FilterWavy>},
    {"Spiral", make<FilterSpiral>},
    {"Color Drop", make<zqFilterColorDrop>, Colorize},
    {"Color Fade", make<zqFilterColorFade, true>},
    {"Color Lift", make<zqFilterColorLift>, Colorize},
    {"Color Prism", make<FilterColorPrism, false>, Colorize},
    {"Color Beat Prism", make<FilterColorPrism, true>},
    {"Rubber", make<FilterRubber>},
    {"Fog", make<FilterFog>},
    {"Mirage", make<FilterMirage, false>},
    {"Color Plasma", make<FilterMirage, true>, Colorize},
    {"Telescope", make<FilterTelescope>},
    {"Color Squares", make<FilterSquares>, Colorize},
    {"Color Sector", make<FilterSector>, Colorize},
    {"Dots", make<FilterDots, false>},
    {"Dashes", make<FilterDots, true>},
    {"Dots Bright", make<FilterDotsBright, false>},
    {"Dashes Bright", make<FilterDotsBright, true>},
    {"Dots Color", make<FilterDotsColor, false>},
    {"Dots White", make<FilterDotsColor, true>},
    {"Dots Pulse A", make<FilterDots2, false>},
    {"Dots Pulse B", make<FilterDots2, true>},
    {"Pixelize A", make<FilterPixelate, false>},
    {"Pixelize B", make<FilterPixelate, true>},
    {"Wobble", make<FilterZap, false>},
    {"Shake", make<FilterZap, true>},
    {"Squiggle", make<FilterSquiggle, false>},
    {"Scramble", make<FilterSquiggle, true>},
    {"Hue Cycle", make<FilterColorCycle>},
    {"Shimmer A", make<zqShimmerFilter>, Color, 5},
    {"Shimmer B", make<FilterColorShimmer2>, Color, 1},
    {"Warp Circle", make<FilterCircularize, 0>},
    {"Warp Square", make<FilterCircularize, 1>},
    {"Warp Clover", make<FilterCircularize, 2>},
    {"Warp Diamond", make<FilterCircularize, 3>},
    {"Warp Orbital", make<FilterCircularize, 4>},
    {"Warp Bubble", make<FilterCircularize, 5>},
    {"Jelly A", make<FilterJelly, 0>},
    {"Jelly B", make<FilterJelly, 1>},
    {"Jelly C", make<FilterJelly, 2>},
    {"Diffract", make<FilterDiffract>},
    {"Disco A", make<FilterDisco>},
    {"Lens Round", make<FilterLens, 0>},
    {"Lens Warp", make<FilterLens, 1>},
    {"Lens Pinch", make<FilterLens, 2>},
    {"Cross A", make<FilterCross, 0>},
    {"Cross B", make<FilterCross, 1>},
    {"Stripe", make<FilterCross, 2>, Colorize},
    {"Gong A", make<FilterRipple, 0>},
    {"Gong B", make<FilterRipple, 1>},
    {"Ripple A", make<FilterRipple, 2>},
    {"Ripple B", make<FilterRipple, 3>},
    {"Beat Ring", make<FilterBeatRing>, Color, 4},
    {"Water A", make<FilterWater, 0>},
    {"Water B", make<FilterWater, 1>},
    {"Color Blobs A", make<FilterColorBlobs, 0>, Colorize},
    {"Color Blobs B", make<FilterColorBlobs, 1>, Colorize},
    {"Color Freq A", make<FilterColorFreq, 0>, Colorize},
    {"Color Freq B", make<FilterColorFreq, 1>, Colorize},
    {"Color Freq C", make<FilterColorFreq, 2>, Color, 2},
    {"Slide A", make<FilterSlide, false>},
    {"Slide B", make<FilterSlide, true>},
    {"Outline Diamond", make<FilterOutline, false>},
    {"Outline Circle", make<FilterOutline, true>},
    {"Corners A", make<FilterCorners, false>},
    {"Corners B", make<FilterCorners, true>},
    {"Zig A", make<FilterZig, false>},
    {"Zig B", make<FilterZig, true>},
    {"Color Shiny A", make<FilterColorShiny, false>, Color, 3},
    {"Color Shiny B", make<FilterColorShiny, true>, Colorize},
    {"Colorize Scroll A", make<FilterColorScroll, 0>, Colorize},
    {"Colorize Scroll B", make<FilterColorScroll, 1>, Colorize},
    {"Colorize Scroll C", make<FilterColorScroll, 2>, Colorize},
    {"Colorize Rainbeam", make<FilterColorRainbeam, 0>, Colorize},
    {"Colorize Panel", make<FilterColorPanels, false>, Color},
    {"Colorize Crumble", make<FilterColorPanels, true>, Color},
    {"Colorize Glass", make<FilterColorGlass, false>, Color},
    {"Colorize Mosaic", make<FilterColorGlass, true>, Color},
    {"Colorize Aura A", make<FilterColorAura, false>, Color},
    {"Colorize Aura B", make<FilterColorAura, true>, Color},
    {"Colorize Acid A", make<FilterColorAcid, false>, Color},
    {"Colorize Acid B", make<FilterColorAcid, true>, Color},
    {"Colorize Lava", make<FilterColorLava, false>},
    {"Colorize Slime", make<FilterColorLava, true>, Color},
    {"Color Volt A", make<FilterColorVolt, false>, Color},
    {"Color Volt B", make<FilterColorVolt, true>, Color},
    {"Color Bold A", make<FilterColorBold, false>, Color},
    {"Color Bold B", make<FilterColorBold, true>, Color},
    {"Color Beat Saturate A", make<FilterColorBeatPri, false>, Color},
    {"Color Beat Saturate B", make<FilterColorBeatPri, true>, Color},
    {"Color Sweep A", make<FilterColorSweepA>, Color},
    {"Color Sweep B", make<FilterColorSweepB>, Color},
    {"Tiles A", make<FilterTiles1>},
    {"Tiles B", make<FilterTiles2>},
    {"Tiles C", make<FilterTiles3>},
    {"Tiles D", make<FilterTiles4>},
    {"Tiles E", make<FilterTiles5>},
    {"3D Spin", make<Filter3dSpin>},
    {"3D Flip A", make<Filter3dFlip, false>},
    {"3D Flip B", make<Filter3dFlip, true>},
    {"3D Tumble A", make<Filter3dTumble, false>},
    {"3D Tumble B", make<Filter3dTumble, true>},
    {"3D Globe A", make<Filter3dGlobe, false>},
    {"3D Globe B", make<Filter3dGlobe, true>},
    {"3D Gyro A", make<Filter3dGyro, false>},
    {"3D Gyro B", make<Filter3dGyro, true>},
    {"3D Cube A", make<Filter3dCube, false>},
    {"3D Cube B", make<Filter3dCube, true>},
    {"3D Flag", make<Filter3dFlag>},
    {"3D Jellyfish", make<Filter3dSeaCreature>},
    {"3D Twist A", make<Filter3dTwist, false>},
    {"3D Twist B", make<Filter3dTwist, true>},
    {"3D Twist C", make<Filter3dTwist2>},
    {"3D Column", make<Filter3dColumn>},
    {"3D Magic Carpet", make<Filter3dBumpy>},
    {"Debug Trace", make<zqTracerFilter>},
};

QString translated(const char* name)
{
    return zqFilter::tr(name);
}

const Effect* find(const QString& name)
{
    if (name == translated(Empty.name))
        return &Empty;
    const auto isNamed = [&](const Effect& effect) {
        return name == translated(effect.name);
    };
    const Effect* effect = std::find_if(std::begin(Effects), std::end(Effects), isNamed);
    return effect == std::end(Effects) ? nullptr : effect;
}

QStringList namesOf(Group group)
{
    std::vector<const Effect*> members;
    for (const Effect& effect : Effects)
        if (effect.group == group)
            members.push_back(&effect);
    std::stable_sort(
        members.begin(), members.end(), [](const Effect* a, const Effect* b) { return a->place < b->place; });
    QStringList names;
    for (const Effect* effect : members)
        names.append(translated(effect->name));
    return names;
}

} // namespace

zqFilterFactory* zqFilterFactory::instance()
{
    static zqFilterFactory factory;
    return &factory;
}

QStringList zqFilterFactory::filterNames() const
{
    QStringList names;
    for (const Effect& effect : Effects)
        names.append(translated(effect.name));
    return names;
}

QStringList zqFilterFactory::colorFilterNames() const
{
    return namesOf(Colorize) + namesOf(Color);
}

QStringList zqFilterFactory::colorizeFilterNames() const
{
    return namesOf(Colorize);
}

QString zqFilterFactory::emptyFilterName() const
{
    return translated(Empty.name);
}

QStringList zqFilterFactory::allFilterNames() const
{
    return filterNames() << emptyFilterName();
}

std::vector<std::unique_ptr<zqFilter>> zqFilterFactory::create(const QStringList& names) const
{
    std::vector<Filter> filters;
    for (int i = 0; i < names.size(); ++i) {
        const Effect* effect = names.indexOf(names[i]) == i ? find(names[i]) : nullptr;
        if (effect)
            filters.push_back(effect->make());
    }
    return filters;
}
