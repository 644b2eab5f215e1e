#include "Entries.h"
#include "zqCustomFxManager.h"
#include "zqCustomVisGroupCreator.h"
#include "zqCustomVisGroupManager.h"
#include "zqFilterFactory.h"
#include "zqSavedVisGroup.h"
#include "zqVisGroupManager.h"
#include "zqVisSetup.h"

struct VisualizerSetup : VisualizerTest
{
    VisualizerSetup()
    {
        add(shapes, {"Cube", "Ring"});
        groups.addExternalGroup(&shapes);
        setup.initGroupManager(&groups);
    }
    zqVisualizeItem cube() const { return shapes.visualizers()["Cube"]; }

    zqVisGroup shapes{"shapes", &shell};
    zqVisGroupManager groups{nullptr};
    zqVisSetup setup{nullptr};
};

TEST_F(VisualizerSetup, WritesDurationsAtOnce)
{
    setup.setVisualizer("shapes", "Cube");
    EXPECT_EQ(setup.get_visTitle(), "Cube");
    EXPECT_FALSE(setup.get_isDurationAssigned());
    setup.setIsDurationAssigned(true);
    EXPECT_EQ(cube().duration, 12);
    for (const char* text : {"8.5", "soon", "nan", ""})
        setup.setDuration(text);
    EXPECT_EQ(cube().duration, 8.5);
    setup.setIsDurationAssigned(false);
    EXPECT_EQ(cube().duration, -1);

    setup.reset();
    setup.setIsDurationAssigned(true);
    setup.setVisualizer("a group that is gone", "Cube");
    setup.setIsDurationAssigned(true);
    EXPECT_EQ(cube().duration, -1);
}

TEST_F(VisualizerSetup, AssignsAChosenEffectOrWhatRunsNow)
{
    const QStringList effects = zqFilterFactory::instance()->filterNames();
    setup.setVisualizer("shapes", "Cube");
    setup.setEffectIndex(3);
    EXPECT_EQ(cube().fx, "") << "the switch is off";
    setup.setIsEffectAssigned(true);
    EXPECT_EQ(cube().fx, effects[2]);
    setup.setVisualizer("shapes", "Ring");
    setup.setVisualizer("shapes", "Cube");
    EXPECT_EQ(setup.get_effectIndex(), 3);

    shell.playRandomEffects();
    shell.effects->setCurrentEffect(effects[5]);
    setup.setEffectIndex(0);
    EXPECT_EQ(cube().fx, effects[5]);

    // Nothing is saved yet: figures play as they are.
    shell.effects->setCurrentGroupIndex(3);
    ASSERT_EQ(shell.runningEffects(), QStringList());
    setup.setEffectIndex(0);
    EXPECT_EQ(cube().fx, "No Effect");

    // Several that run together get a name, once.
    shell.setup()->set_effectsQuantity(2);
    shell.effects->nextRandom();
    setup.setEffectIndex(0);
    const QString name = cube().fx;
    EXPECT_EQ(zqCustomFxManager::instance()->findItem(name).enabledFilters, shell.runningEffects());
    setup.setEffectIndex(0);
    EXPECT_EQ(cube().fx, name);

    setup.setIsEffectAssigned(false);
    EXPECT_EQ(cube().fx, "");
}

TEST_F(VisualizerSetup, EditsTheVisualizerBehindAnEntryOfTheDraftOrOfSaved)
{
    zqSavedVisGroup saved(&shell);
    saved.setGroupManager(&groups);
    groups.addGroup(&saved);
    saved.initFromVisGroup(&shapes);
    shapes.manager()->setVisFx("Cube", "Twirl");
    zqCustomVisGroup* draft = groups.customVisGroupManager()->customVisGroupCreator()->newGroup();
    draft->addCustomItem("shapes", "Cube");

    for (const zqCustomVisGroup* group : {draft, static_cast<zqCustomVisGroup*>(&saved)}) {
        setup.setVisualizer(group->get_groupId(), group->manager()->ids().first());
        EXPECT_EQ(setup.get_groupId(), "shapes");
        EXPECT_EQ(setup.get_visId(), "Cube");
    }
    setup.setIsDurationAssigned(true);
    EXPECT_EQ(saved.manager()->currentVisualizeItem().duration, 12);
    EXPECT_EQ(draft->manager()->currentVisualizeItem().duration, 12);
}
