#include "zqFilterFactory.h"

#include "FilterColorBlobs.h"
#include "FilterColorFreq.h"
#include "FilterColorRainbeam.h"
#include "FilterColorScroll.h"
#include "zqFilterColorDrop.h"
#include "zqFilterColorLift.h"

namespace {

using Filter = std::unique_ptr<zqFilter>;
using Maker = Filter (*)();

struct Effect
{
    QString name; ///< the filter's own
    Maker make;
};

/// With the kind, where a filter comes in several.
template <class Type, auto... Kind> Filter make()
{
    return std::make_unique<Type>(Kind...);
}

constexpr Maker ColorizeMakers[] = {
    make<zqFilterColorDrop>,
    make<zqFilterColorLift>,
    make<FilterColorBlobs, 0>,
    make<FilterColorBlobs, 1>,
    make<FilterColorFreq, 0>,
    make<FilterColorFreq, 1>,
    make<FilterColorScroll, 0>,
    make<FilterColorScroll, 1>,
    make<FilterColorScroll, 2>,
    make<FilterColorRainbeam, 0>,
};

const std::vector<Effect>& colorizeEffects()
{
    static const std::vector<Effect> effects = [] {
        std::vector<Effect> named;
        for (const Maker maker : ColorizeMakers)
            named.push_back({maker()->name(), maker});
        return named;
    }();
    return effects;
}

} // namespace

zqFilterFactory* zqFilterFactory::instance()
{
    static zqFilterFactory factory;
    return &factory;
}

QStringList zqFilterFactory::colorizeFilterNames() const
{
    QStringList names;
    for (const Effect& effect : colorizeEffects())
        names.append(effect.name);
    return names;
}

std::vector<std::unique_ptr<zqFilter>> zqFilterFactory::create(const QStringList& names) const
{
    std::vector<Filter> filters;
    for (int i = 0; i < names.size(); ++i)
        for (const Effect& effect : colorizeEffects())
            if (effect.name == names[i] && names.indexOf(names[i]) == i)
                filters.push_back(effect.make());
    return filters;
}
