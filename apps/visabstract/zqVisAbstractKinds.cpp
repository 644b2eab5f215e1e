#include "zqVisAbstractKinds.h"

#include "zqCircleBasicVisual.h"
#include "zqOscillatorVisual.h"
#include "zqTools.h"

#include <QCoreApplication>

template <class Visual> static zqVisAbstractGener* createGenerator(QObject* parent)
{
    auto* model = new typename Visual::Model;
    auto visual = std::make_unique<Visual>();
    visual->follow(model);
    return new zqVisAbstractGener(model, std::move(visual), parent);
}

template <class Visual> static std::unique_ptr<zqVisualizer> createPreset(const QString& path)
{
    auto visual = std::make_unique<Visual>();
    visual->setPreset(path);
    return visual;
}

template <class Visual>
static zqVisAbstractKind kind(
    const char* label, const char* pageId, const char* presetFolder, const char* lastPresetFile)
{
    return {label, pageId, presetFolder, lastPresetFile, createGenerator<Visual>, createPreset<Visual>};
}

const std::array<zqVisAbstractKind, VisAbstractKindCount>& visAbstractKinds()
{
    static const std::array kinds{
        kind<zqCircleBasicVisual>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Shapes"), "circleBasicPage",
            "circlebasic_presets", "LastPresetCircleBasic"),
        kind<zqOscillatorVisual>(QT_TRANSLATE_NOOP("zqVisAbstractKind", "Synth"), "oscillatPage", "oscillo_presets",
            "LastPresetOscillator"),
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
