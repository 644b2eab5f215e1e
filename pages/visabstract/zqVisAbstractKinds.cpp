#include "zqVisAbstractKinds.h"

#include "zqAutoDrawFigure.h"
#include "zqCircleBasicFigure.h"
#include "zqOscillatorFigure.h"
#include "zqSurfRevFigure.h"
#include "zqTools.h"
#include "zqTunnelFigure.h"

#include <QCoreApplication>

template <class Figure> static zqVisAbstractGener createGenerator()
{
    auto model = std::make_unique<typename Figure::Model>();
    auto visualizer = std::make_unique<zqVisAbstractVisualOf<Figure>>();
    visualizer->follow(model.get());
    return {std::move(model), std::move(visualizer)};
}

template <class Figure> static std::unique_ptr<zqVisualizer> createPreset(const QString& path)
{
    auto visual = std::make_unique<zqVisAbstractVisualOf<Figure>>();
    visual->setPreset(path);
    return visual;
}

namespace {
/// What a generator shows before anybody used it.
enum FirstFigure
{
    OfDefaults,
    OfChance ///< where the defaults show little or nothing
};
} // namespace

template <class Figure>
static zqVisAbstractKind kind(const char* label, const char* pageId, const char* presetFolder,
    const char* lastPresetFile, FirstFigure firstFigure)
{
    return {label, pageId, presetFolder, lastPresetFile, firstFigure == OfChance, createGenerator<Figure>,
        createPreset<Figure>};
}

const std::array<zqVisAbstractKind, VisAbstractKindCount>& visAbstractKinds()
{
    static const std::array kinds{
        kind<zqCircleBasicFigure>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Shapes"), "circleBasicPage",
            "circlebasic_presets", "LastPresetCircleBasic", OfChance),
        kind<zqAutoDrawFigure>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Sphere"), "autodrawPage", "autodraw_presets",
            "LastPresetAutoDraw", OfChance),
        kind<zqOscillatorFigure>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Synth"), "oscillatPage", "oscillo_presets",
            "LastPresetOscillator", OfChance),
        kind<zqTunnelFigure>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Tunnel"), "tunnelPage", "tunnel_presets",
            "LastPresetTunnel", OfDefaults),
        kind<zqSurfRevFigure>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Surface"), "surfrevPage", "surfrev_presets",
            "LastPresetSurfRev", OfDefaults),
    };
    return kinds;
}

QString zqVisAbstractKind::title(const QString& name) const
{
    const QString translated = QCoreApplication::translate("zqVisAbstractKind", label);
    return name.isEmpty() ? translated : translated + " " + name;
}

QString zqVisAbstractKind::presetDirPath() const
{
    return zqTools::storageLocation() + "/" + presetFolder;
}

QString zqVisAbstractKind::lastPresetPath() const
{
    return zqTools::storageLocation() + "/" + lastPresetFile + ".ini";
}
