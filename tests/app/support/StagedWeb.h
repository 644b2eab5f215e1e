#pragma once

#include "Settings.h"
#include "WebStage.h"

/// Leads the program to a stage of its own while it lives. Tests that use it link `stage`.
struct StagedWeb : WebStage
{
    StagedWeb() { settings().setValue("web/stage", port()); }
    ~StagedWeb() override { settings().remove("web/stage"); }
};
