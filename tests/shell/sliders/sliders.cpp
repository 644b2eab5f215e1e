#include "Settings.h"
#include "SyntheticMusic.h"
#include "TestShell.h"
#include "zqManualBpm.h"
#include "zqMusicManager.h"
#include "zqSettingsFile.h"
#include "zqSoundData.h"
#include "zqSwitch.h"

#include <QSignalSpy>
#include <gmock/gmock.h>

#include <cmath>
#include <limits>

using testing::ElementsAre;

class Target : public zqPropertyObject
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(int, amount, 30, 0, 100)
    ZQ_PROPERTY(double, angle, 0)
    ZQ_PROPERTY(bool, isOn, true)
};

/// What the window's controls tell about themselves.
struct Control : QObject
{
    Control(const QString& id, QObject* target, const char* property)
    {
        setProperty("uniqueId", id);
        setProperty("bindedTarget", QVariant::fromValue(target));
        setProperty("bindedProperty", property);
        setProperty("from", -1);
        setProperty("to", 1);
        setProperty("hasMapping", true);
    }
    double value() const { return property("value").toDouble(); }
};

struct Sliders : testing::Test
{
    /// One tick of the link's timer.
    static double tick(zqSlider* slider)
    {
        QMetaObject::invokeMethod(slider, "updateBpmValue");
        return slider->qmlObject()->property("value").toDouble();
    }
    static void setTempo(float bpm)
    {
        zqCore::instance()->musicManager()->manualBpm()->setEnabled(true);
        zqCore::instance()->musicManager()->manualBpm()->setBpm(bpm);
    }

    FreshSettings fresh;
    TestShell shell;
    Target target;
    Control amount{"amount", &target, "amount"};
    zqSliderManager manager;
};

TEST_F(Sliders, FollowTheirPropertyAndSetIt)
{
    zqSlider* slider = manager.add(&amount);
    EXPECT_EQ(amount.value(), 30);
    target.set_amount(45);
    EXPECT_EQ(amount.value(), 45);
    EXPECT_TRUE(slider->setValue(60));
    EXPECT_EQ(target.get_amount(), 60);
    EXPECT_EQ(slider->maximum(), 100) << "the property's own limit";

    Control angle("angle", &target, "angle");
    EXPECT_EQ(manager.add(&angle)->maximum(), 1) << "the control's limit";
    Control unbound("unbound", nullptr, "amount");
    EXPECT_FALSE(manager.add(&unbound)->setValue(1));
}

TEST_F(Sliders, TurnToAnotherTargetWithTheirControl)
{
    zqSlider* slider = manager.add(&amount);
    Target other;
    other.set_amount(7);
    amount.setProperty("bindedTarget", QVariant::fromValue<QObject*>(&other));
    slider->init(&amount);
    EXPECT_EQ(amount.value(), 7);
    target.set_amount(99);
    EXPECT_EQ(amount.value(), 7);
}

TEST_F(Sliders, EndWithTheirControlAndOutliveTheirTarget)
{
    auto control = std::make_unique<Control>("amount", &target, "amount");
    zqSlider* first = manager.add(control.get());
    first->set_isMapped(true);
    zqSlider* second = manager.add(&amount);
    EXPECT_EQ(manager.findSlider("amount"), first);
    control.reset();
    EXPECT_EQ(manager.findSlider("amount"), second);

    auto gone = std::make_unique<Target>();
    Control orphan("orphan", gone.get(), "amount");
    zqSlider* slider = manager.add(&orphan);
    gone.reset();
    EXPECT_FALSE(slider->setValue(1));
    tick(slider);
}

TEST_F(Sliders, SweepBetweenTheirHandles)
{
    zqSlider* slider = manager.add(&amount);
    slider->set_minMapping(0.25);
    slider->set_maxMapping(0.75);
    slider->set_isSeconds(true);
    slider->set_seconds(2);
    // Half a range in 2 s: 0.75 each tick.
    const struct
    {
        int mode;
        int start;
        std::vector<double> values;
    } cases[] = {
        {zqSlider::Repeat, 74, {74.75, 25.5, 26.25}},
        {zqSlider::LeftRight, 74, {74.75, 74.5, 73.75}},
        {zqSlider::Reverse, 26, {25.25, 74.5, 73.75}},
        {zqSlider::Repeat, 3, {25, 25.75, 26.5}},
    };
    for (const auto& [mode, start, values] : cases) {
        slider->set_mappingDirMode(mode);
        target.set_amount(start);
        slider->set_isMapped(true);
        std::vector<double> seen;
        for (size_t i = 0; i < values.size(); ++i)
            seen.push_back(tick(slider));
        EXPECT_THAT(seen, testing::Pointwise(testing::FloatEq(), values)) << mode;
        slider->set_isMapped(false);
    }
}

TEST_F(Sliders, SweepWithTheBeat)
{
    zqSlider* slider = manager.add(&amount);
    target.set_amount(0);
    slider->set_isMapped(true);
    setTempo(120);
    EXPECT_FLOAT_EQ(float(tick(slider)), 6) << "500 ms a beat, 30 ms a tick";
    slider->set_beats(2);
    EXPECT_FLOAT_EQ(float(tick(slider)), 18);
    setTempo(0);
    EXPECT_FLOAT_EQ(float(tick(slider)), 18);
}

TEST_F(Sliders, TurnOnTheBeatsOfTheMusic)
{
    zqMusicManager& hearing = *zqCore::instance()->musicManager();
    SyntheticMusic music;
    music.bpm = 128;
    const auto sound = std::make_shared<zqSoundData>();
    for (const int mode : {zqSlider::Repeat, zqSlider::LeftRight, zqSlider::Reverse}) {
        zqSlider* slider = manager.add(&amount);
        slider->set_mappingDirMode(mode);
        target.set_amount(50);
        slider->set_isMapped(true);
        int kicks = 0;
        int met = 0;
        for (int block = 0; block < 20 * 60; ++block) {
            sound->Update(music.next());
            hearing.updateWith(sound, 1.0f / 60);
            if (block % 9 % 2 == 0) // 33 ticks of 30 ms a second
                tick(slider);
            if (block < 10 * 60 || !music.beatStarted())
                continue;
            ++kicks;
            met += std::min(amount.value(), 100 - amount.value()) <= 15;
        }
        EXPECT_GE(kicks, 20);
        EXPECT_GE(met, kicks - 1) << mode;
        slider->set_isMapped(false);
    }
}

TEST_F(Sliders, HoldStillWhenALinkMakesNoSense)
{
    zqSlider* slider = manager.add(&amount);
    slider->set_isSeconds(true);
    slider->set_isMapped(true);
    slider->set_seconds(0);
    EXPECT_EQ(tick(slider), 30);
    slider->set_seconds(1e-30f);
    EXPECT_GE(tick(slider), 0);
    slider->set_seconds(1);
    slider->set_minMapping(0.9);
    slider->set_maxMapping(0.1);
    const double before = amount.value();
    EXPECT_EQ(tick(slider), before) << "the handles are crossed";
    slider->set_maxMapping(0.9);
    EXPECT_FLOAT_EQ(float(tick(slider)), 90);
}

TEST_F(Sliders, RememberTheirLinkButStartAtRest)
{
    zqSlider* slider = manager.add(&amount);
    slider->set_isMapped(true);
    slider->set_isSeconds(true);
    slider->set_minMapping(0.2);
    slider->set_mappingDirMode(zqSlider::Reverse);
    slider->set_beats(4);
    slider->set_seconds(2.5f);
    settings().setValue("sliders/amount/maxMapping", 7);

    zqSliderManager restarted;
    const zqSlider* again = restarted.add(&amount);
    EXPECT_FALSE(again->get_isMapped());
    EXPECT_TRUE(again->get_isSeconds());
    EXPECT_EQ(again->get_minMapping(), 0.2);
    EXPECT_EQ(again->get_maxMapping(), 1);
    EXPECT_EQ(again->get_mappingDirMode(), zqSlider::Reverse);
    EXPECT_EQ(again->get_beats(), 4);
    EXPECT_EQ(again->get_seconds(), 2.5f);
}

TEST_F(Sliders, LeaveTheUsersValueBehindAtQuit)
{
    zqSlider* slider = manager.add(&amount);
    slider->set_isMapped(true);
    target.set_amount(77);
    QMetaObject::invokeMethod(qApp, "aboutToQuit");
    EXPECT_EQ(target.get_amount(), 30);
    EXPECT_FALSE(slider->get_isMapped());

    target.set_amount(50);
    QMetaObject::invokeMethod(qApp, "aboutToQuit");
    EXPECT_EQ(target.get_amount(), 50) << "the link has ended";
}

TEST_F(Sliders, LeaveTheUsersValueInTheFileWhileTheyMove)
{
    /// Writes its value into the target at once, as the window's sliders do.
    struct LiveControl : Control
    {
        using Control::Control;
        bool event(QEvent* event) override
        {
            auto* target = property("bindedTarget").value<QObject*>();
            if (event->type() == QEvent::DynamicPropertyChange && target)
                target->setProperty(property("bindedProperty").toByteArray(), value());
            return Control::event(event);
        }
    };
    const auto written = [] {
        zqSettingsWrapper::instance()->sync();
        return zqSettingsFile::read(zqCore::instance()->storageDir() + "/config.ini").value("setup/zoom");
    };
    shell.setup()->set_zoomValue(42);
    LiveControl zoom("zoom", shell.setup(), "zoomValue");
    zqSlider* slider = manager.add(&zoom);
    slider->set_isSeconds(true);
    slider->set_isMapped(true);
    for (int i = 0; i < 5; ++i)
        tick(slider);
    EXPECT_NE(shell.setup()->get_zoomValue(), 42);
    EXPECT_EQ(written(), "42") << "for the start after a crash";
    slider->set_isMapped(false);
    EXPECT_EQ(written(), QString::number(shell.setup()->get_zoomValue()));
}

TEST_F(Sliders, StopWithAReset)
{
    zqSetup* setup = shell.setup();
    Control zoom("zoom", setup, "zoomValue");
    zqSlider* slider = setup->sliderManager()->add(&zoom);
    slider->set_isSeconds(true);
    slider->set_isMapped(true);
    setup->restore(true);
    EXPECT_FALSE(slider->get_isMapped());
}

TEST_F(Sliders, StopWithTheBeatLinksOnly)
{
    Control angle("angle", &target, "angle");
    zqSlider* withBeat = manager.add(&amount);
    zqSlider* withSeconds = manager.add(&angle);
    withSeconds->set_isSeconds(true);
    withBeat->set_isMapped(true);
    withSeconds->set_isMapped(true);
    manager.resetBpmLinks();
    EXPECT_FALSE(withBeat->get_isMapped());
    EXPECT_TRUE(withSeconds->get_isMapped());
}

TEST_F(Sliders, ReturnToTheControlPanel)
{
    EXPECT_TRUE(manager.addManual("angle"));
    EXPECT_TRUE(manager.addManual("gone"));
    EXPECT_TRUE(manager.addManual("amount"));
    EXPECT_FALSE(manager.addManual("angle"));

    zqSliderManager restarted;
    Control angle("angle", &target, "angle");
    restarted.add(&amount);
    restarted.add(&angle);
    std::vector<QObject*> shown;
    QObject::connect(&restarted, &zqSliderManager::requestAddSlider, [&](QObject* slider) { shown.push_back(slider); });
    restarted.restoreSliders();
    EXPECT_THAT(shown, ElementsAre(&angle, &amount));
    Control late("gone", &target, "angle");
    restarted.add(&late);
    EXPECT_THAT(shown, ElementsAre(&angle, &amount, &late));

    restarted.removeManual("angle");
    restarted.removeManual("never there");
    EXPECT_EQ(zqSliderManager().get_manualSliderIds(), (QStringList{"gone", "amount"}));
}

TEST_F(Sliders, SwitchesFollowTheirProperty)
{
    Control control("", &target, "isOn");
    zqSwitch follower;
    follower.init(&control);
    EXPECT_TRUE(control.property("checked").toBool());
    target.set_isOn(false);
    EXPECT_FALSE(control.property("checked").toBool());
}

#include "sliders.moc"
