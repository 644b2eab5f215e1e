#include "zqAutoDrawModel.h"
#include "zqCircleBasicModel.h"
#include "zqOscillatorModel.h"
#include "zqSurfRevModel.h"
#include "zqTunnelModel.h"

#include <QSettings>
#include <QTemporaryDir>
#include <gtest/gtest.h>

struct Parameters : testing::Test
{
    int value(const QString& id) const { return synth.object(id)->get_value(); }
    void set(const QString& id, int value) { synth.object(id)->set_value(value); }
    QString path(const QString& name) const { return folder.filePath(name); }
    void write(const QString& name, const QByteArray& text) const
    {
        QFile file(path(name));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(text);
    }

    zqOscillatorModel synth;
    QTemporaryDir folder;
};

TEST_F(Parameters, ComeBackFromTheirPreset)
{
    synth.randomize();
    set("hueSlider", -1);
    set("dialRotateZ", -30);
    const std::vector<int> saved = synth.values();
    ASSERT_TRUE(synth.savePreset(path("new folder/1.ini"), synth.preset()));
    EXPECT_EQ(QSettings(path("new folder/1.ini"), QSettings::IniFormat).value("hueSlider"), "-1");
    EXPECT_EQ(synth.presetAlreadyExists(path("new folder"), synth.preset()), "1.ini");

    synth.reset();
    EXPECT_EQ(value("dialRotateZ"), 0);
    EXPECT_EQ(synth.presetAlreadyExists(path("new folder"), synth.preset()), "");
    EXPECT_TRUE(synth.loadPreset(path("new folder/1.ini")));
    EXPECT_EQ(synth.values(), saved);
}

TEST_F(Parameters, StayWithinTheirLimitsWhateverAFileSays)
{
    write("odd.ini", "dialEchoNumber=1000000\ndialNumberBand=0\nbpmLink=77\ndialPhaseX=-101\ndialAmplitudeX=loud\n");
    set("dialAmplitudeY", 50);
    EXPECT_TRUE(synth.loadPreset(path("odd.ini")));
    const std::pair<const char*, int> cases[] = {{"dialEchoNumber", 8}, {"dialNumberBand", 1}, {"bpmLink", 9},
        {"dialPhaseX", -100}, {"dialAmplitudeX", 0}, {"dialAmplitudeY", 0}, {"hueSlider", -1}};
    for (const auto& [id, expected] : cases)
        EXPECT_EQ(value(id), expected) << id;
}

TEST_F(Parameters, StayAsTheyAreWhenThePresetIsMissingOrEmpty)
{
    set("dialAmplitudeX", 42);
    write("empty.ini", "");
    EXPECT_FALSE(synth.loadPreset(path("empty.ini")));
    EXPECT_FALSE(synth.loadPreset(path("none.ini")));
    EXPECT_EQ(value("dialAmplitudeX"), 42);
    EXPECT_FALSE(synth.savePreset(path("empty.ini/1.ini"), synth.preset())) << "a file stands in the folder's place";
}

TEST_F(Parameters, AreDrawnAnewUnlessLocked)
{
    set("dialAmplitudeX", 7); // chance gives 60 at least
    synth.object("dialAmplitudeX")->set_locked(true);
    for (int i = 0; i < 100; ++i) {
        synth.randomize();
        ASSERT_EQ(value("dialAmplitudeX"), 7);
        ASSERT_GE(value("dialAmplitudeY"), 30);
        ASSERT_LE(value("dialFrequencyZ"), 4);
        ASSERT_GE(value("hueSlider"), 0);
        ASSERT_LE(value("dialHueBand"), 30);
        ASSERT_GE(value("audioLink"), 1);
    }
}

TEST_F(Parameters, AreLockedOneByOneOrInGroups)
{
    constexpr int X = zqVisAbstractModel::FirstElement;
    const QStringList ids{"dialAmplitudeX", "dialFrequencyX", "dialPhaseX", "dialRotateX"};
    for (const QString& id : ids) {
        EXPECT_FALSE(synth.get_lockedModes()[X]);
        synth.object(id)->set_locked(true);
    }
    EXPECT_TRUE(synth.get_lockedModes()[X]);
    synth.object("dialPhaseX")->set_locked(false);
    EXPECT_FALSE(synth.get_lockedModes()[X]);

    synth.toggleLockedMode(X);
    EXPECT_TRUE(synth.object("dialPhaseX")->get_locked());
    synth.toggleLockedMode(X);
    for (const QString& id : ids)
        EXPECT_FALSE(synth.object(id)->get_locked());

    synth.toggleLockedMode(-1);
    synth.toggleLockedMode(6);
    EXPECT_EQ(synth.get_lockedModes(), QList<bool>({false, false, false, false, false, false}));
}

TEST_F(Parameters, SayInWordsWhatTheFigureDoes)
{
    zqCircleBasicModel shapes;
    zqAutoDrawModel sphere;
    zqTunnelModel tunnel;
    zqSurfRevModel surface;
    const struct
    {
        zqVisAbstractModel& model;
        int bpmLink;
        const char* id;
        int value;
        const char* text;
    } cases[] = {
        {synth, 0, "dialEchoOffset", 30, "30%"},
        {synth, 0, "dialAmplitudeX", 75, "75%"},
        {synth, 0, "dialFrequencyY", 3, "3Hz"},
        {synth, 0, "dialPhaseX", 80, "00.10"},
        {synth, 0, "dialRotateX", 100, "00.10"},
        {synth, 0, "dialRotateX", -100, "-0.10"},
        {synth, 1, "dialPhaseX", 80, "bpm x2"},
        {synth, 1, "dialPhaseX", 40, "bpm x1"},
        {synth, 4, "dialPhaseX", -80, "bpm x1/2"},
        {synth, 9, "dialPhaseX", 0, "bpm x1"},
        {synth, 2, "dialPhaseX", 80, "00.10"},
        {synth, 8, "dialRotateX", 100, "bpm x1"},
        {shapes, 0, "dialGeometryA", 5, "5"},
        {shapes, 0, "dialRotateXA", 40, "00.20"},
        {shapes, 1, "dialRotateXA", 40, "bpm x2"},
        {sphere, 0, "dialRotateXB", 100, "00.25"},
        {sphere, 0, "dialRotateDrawXB", 60, "0.050"},
        {sphere, 2, "dialRotateDrawYC", 0, "bpm x1/16"},
        {sphere, 2, "dialRotateDrawYA", 100, "bpm x1"},
        {tunnel, 0, "dialRotateXA", 40, "0.100"},
        {tunnel, 2, "dialRotateYA", -40, "bpm x1/16"},
        {tunnel, 0, "dialGeometryA", 2, "5"},
        {tunnel, 0, "dialGeometryA", 5, "circle"},
        {surface, 3, "dialRotateYA", 1, "0.005"},
        {surface, 4, "dialRotateYA", 40, "bpm x1/2"},
        {surface, 4, "dialRotateZA", 0, "bpm x1/4"},
    };
    for (const auto& c : cases) {
        c.model.object(c.id)->set_value(c.value);
        c.model.object("bpmLink")->set_value(c.bpmLink);
        EXPECT_EQ(c.model.object(c.id)->get_text(), c.text) << c.id << " " << c.value << ", link " << c.bpmLink;
    }
}

TEST_F(Parameters, PutAKindsOwnListsAmongThoseOfTheMusic)
{
    zqAutoDrawModel sphere;
    QStringList ids;
    for (const QObject* object : sphere.panels().last().toMap()["parameters"].value<QList<QObject*>>())
        ids.append(static_cast<const zqVisAbstractObject*>(object)->id());
    EXPECT_EQ(ids,
        QStringList({"audioLink", "rayTimingVariationLink", "audioTreatment", "bpmLink", "signChange", "signDrawChange",
            "colorLink"}));
    sphere.toggleLockedMode(zqVisAbstractModel::Audio);
    EXPECT_TRUE(sphere.object("signDrawChange")->get_locked());
    sphere.object("signDrawChange")->set_locked(false);
    EXPECT_FALSE(sphere.get_lockedModes()[zqVisAbstractModel::Audio]);
}
