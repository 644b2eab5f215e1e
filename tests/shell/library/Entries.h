#pragma once

#include "NotifyingShell.h"
#include "ScriptedDialogs.h"
#include "Settings.h"
#include "zqVisGroup.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QDir>
#include <gtest/gtest.h>

inline zqVisualizeItem entry(const QString& id)
{
    return {id, id, std::make_shared<zqVisualizer>()};
}

inline void add(zqVisGroup& group, const QStringList& ids)
{
    for (const QString& id : ids)
        group.addVisualizer(entry(id));
}

struct VisualizerTest : testing::Test
{
    const zqVisualizer* onLaser() const { return shell.core()->task()->getBaseVisualizer(); }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    NotifyingShell shell;
};
