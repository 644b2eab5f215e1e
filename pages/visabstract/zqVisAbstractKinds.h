#pragma once

#include "zqVisAbstractModel.h"
#include "zqVisAbstractVisual.h"

#include <array>
#include <memory>

/// A generator to play with: its parameters, and the visualizer that follows them.
struct zqVisAbstractGener
{
    std::unique_ptr<zqVisAbstractModel> model;
    std::unique_ptr<zqVisAbstractVisual> visualizer;
};

/// One kind of generator, as the page and the playlists know it.
struct zqVisAbstractKind
{
    const char* label;
    const char* pageId; ///< part of the ids of its sliders
    const char* presetFolder; ///< these two lie in the storage folder
    const char* lastPresetFile; ///< the parameters of the last run
    bool beginsByChance; ///< without a last run; else with its defaults
    zqVisAbstractGener (*createGenerator)();
    std::unique_ptr<zqVisualizer> (*createPreset)(const QString& path);

    /// The label in the user's language, and behind it the name of a preset.
    QString title(const QString& name = {}) const;
    QString presetDirPath() const;
    QString lastPresetPath() const;
};

constexpr int VisAbstractKindCount = 5;

/// All of them, in the order of the page's box. A new kind is a model, a figure, and a line in this table.
const std::array<zqVisAbstractKind, VisAbstractKindCount>& visAbstractKinds();
