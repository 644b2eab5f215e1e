#include "zqChainFilter.h"
#include "zqFilterProperty.h"
#include "zqFxProcessor.h"

#include <QSignalSpy>
#include <atomic>
#include <gtest/gtest.h>
#include <thread>

static const QStringList Abc{"Stripe", "Diffract", "Wavy"};

static QString initials(const zqChainFilter& chain)
{
    QString text;
    for (const QString& name : chain.filterNames())
        text += name[0];
    return text;
}

TEST(EffectChain, KeepsTheOrderThatItIsGiven)
{
    struct Case
    {
        void (*change)(zqChainFilter&);
        const char* result;
    };
    const Case cases[] = {
        {[](zqChainFilter& c) { c.move(2, 0); }, "WSD"},
        {[](zqChainFilter& c) { c.move(0, 2); }, "DWS"},
        {[](zqChainFilter& c) { c.move(0, 3); }, "SDW"},
        {[](zqChainFilter& c) { c.move(-1, 1); }, "SDW"},
        {[](zqChainFilter& c) {
             c.setOrder({"Wavy", "unknown", "Stripe"});
         },
            "DWS"},
        {[](zqChainFilter& c) { c.addFilter("Wavy"), c.removeFilter("Wavy"); }, "SDW"},
        {[](zqChainFilter& c) { c.addFilter("unknown"), c.removeFilter("unknown"); }, "SDW"},
        {[](zqChainFilter& c) {
             c.resetFilters({"Wavy", "unknown", "Wavy", "Stripe"});
         },
            "WS"},
    };
    for (const Case& c : cases) {
        zqChainFilter chain("chain", Abc);
        c.change(chain);
        EXPECT_EQ(initials(chain), c.result);
    }
}

TEST(EffectChain, LetsEffectsThatStayGoOn)
{
    zqChainFilter chain("chain", Abc);
    const zqFilter* wavy = chain.getFilter("Wavy");
    chain.changeFilters({"Wavy", "Spiral"});
    EXPECT_EQ(chain.getFilter("Wavy"), wavy);
    EXPECT_EQ(initials(chain), "WS");
    chain.setFilters({"Wavy", "Spiral"});
    EXPECT_NE(chain.getFilter("Wavy"), wavy) << "chosen again, it begins anew";
}

TEST(EffectChain, NeverPassesAFrameWithoutEffectsWhileTheyChange)
{
    zqChainFilter chain("chain", {"Beat Zoom 1"}); // small in silence
    std::atomic<bool> isRunning{true};
    std::atomic<int> points{0};
    int unfiltered = 0;
    std::thread task([&] {
        for (; isRunning; ++points) {
            zqVertex point(0.8f, 0);
            chain.beginFrame();
            chain.process(point);
            chain.endFrame();
            unfiltered += point.x() > 0.7f;
        }
    });
    for (int i = 0; i < 300 || points < 1000; ++i)
        chain.setFilters({i % 2 ? "Color Drop" : "Color Lift", "Beat Zoom 1"});
    isRunning = false;
    task.join();
    EXPECT_EQ(unfiltered, 0);
}

TEST(EffectChain, GoesOnAsItIsWhileItIsHeld)
{
    zqChainFilter chain("chain", {"Beat Zoom 1"}); // small in silence
    const auto width = [&] {
        zqVertex point(0.8f, 0);
        chain.beginFrame();
        chain.process(point);
        chain.endFrame();
        return point.x();
    };
    const float small = width();
    EXPECT_LT(small, 0.7f);
    for (const auto& [effect, before, after] :
        {std::tuple("Color Drop", small, 0.8f), std::tuple("Beat Zoom 1", 0.8f, small)}) {
        chain.hold(true);
        chain.setFilters({"Wavy"});
        chain.setFilters({effect});
        EXPECT_EQ(width(), before);
        chain.hold(false);
        EXPECT_EQ(width(), after);
    }
}

struct ToBlackAtOne : zqFilter
{
    void process(zqVertex& point) override { point = {1, 0}; }
};

TEST(EffectDose, BlendsPositionAndColour)
{
    ToBlackAtOne filter;
    zqFxProcessor processor(nullptr);
    struct Case
    {
        float intensity, x, light;
    };
    for (const Case& c : {Case{1, 1, 0}, Case{0.996f, 1, 0}, Case{0.5f, 0.5f, 0.5f}, Case{0, 0, 1}, Case{1.5f, 0, 1}}) {
        processor.set_intensity(c.intensity);
        zqVertex point(0, 0, 1, 1, 1);
        processor.processFilter(&filter, point);
        EXPECT_FLOAT_EQ(point.x(), c.x) << c.intensity;
        EXPECT_FLOAT_EQ(point.r(), c.light) << c.intensity;
    }
}

TEST(EffectControls, ListTheSettingsOfAnEffect)
{
    zqChainFilter chain("chain", {"Vignette", "Spiral"});
    EXPECT_TRUE(chain.getFilterCtrl("Spiral")->properties().isEmpty());
    QStringList shown;
    for (const QVariant& entry : chain.getFilterCtrl("Vignette")->properties()) {
        const auto* property = entry.value<zqFilterProperty*>();
        shown << property->get_userName() + QString::number(property->get_maxF());
    }
    EXPECT_EQ(shown, QStringList({"Width1", "Darkness1", "Enable X0", "Enable Y0"}));
}

TEST(EffectControls, ShowWhatTheEffectAccepted)
{
    zqChainFilter chain("chain", {"Noise"});
    zqFilterCtrl* ctrl = chain.getFilterCtrl("Noise");
    auto* speed = ctrl->properties().first().value<zqFilterProperty*>();
    QSignalSpy accepted(ctrl, &zqFilterCtrl::propertyValueChanged);
    speed->set_valueF(3);
    EXPECT_EQ(speed->get_valueF(), 1);
    EXPECT_EQ(accepted.count(), 0);
    speed->set_valueF(2);
    EXPECT_EQ(chain.getFilter("Noise")->property("speed"), 2);
    EXPECT_EQ(accepted.count(), 1);

    zqChainFilter copy("copy", {"Noise"});
    copy.setFilterPropertiesHash(chain.getFilterPropertiesHash());
    EXPECT_EQ(copy.getFilter("Noise")->property("speed"), 2);
}
