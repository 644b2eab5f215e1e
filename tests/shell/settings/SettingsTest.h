#pragma once

#include "Settings.h"
#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqSetup.h"

#include <gtest/gtest.h>

/// Settings over a core that runs, from an empty settings file on.
struct SettingsTest : testing::Test
{
    SettingsTest() { restart(); }
    ~SettingsTest() override { end(); }

    /// The next start of the program: what is not in the settings file is gone.
    void restart()
    {
        end();
        core.reset(zqCore::create(nullptr));
        EXPECT_TRUE(core->initialize());
        renewSetup();
    }
    /// New settings objects over the same core.
    void renewSetup()
    {
        endSetup();
        setup = std::make_unique<zqSetup>(nullptr);
    }
    void end()
    {
        if (core)
            core->shutdown();
        endSetup();
        core.reset();
    }
    void endSetup()
    {
        // In the program they outlive everything.
        const std::unique_ptr<QObject> projectors(setup ? setup->multipleProjectors() : nullptr);
        setup.reset();
    }
    zqProjectorSetup* projector(int index = 0) const { return setup->multipleProjectors()->projectors()->at(index); }
    zqFilterManager* filters() const { return core->filterManager(); }

    FreshSettings fresh;
    std::unique_ptr<zqCore> core;
    std::unique_ptr<zqSetup> setup;
};
