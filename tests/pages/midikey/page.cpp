#include "FakeMidiSystem.h"
#include "RecordingMidi.h"
#include "TestShell.h"
#include "zqFrameBuffer.h"
#include "zqMidiHandler.h"
#include "zqMidiKeyApp.h"
#include "zqMidiPorts.h"
#include "zqPointRate.h"
#include "zqSettingsFile.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>
#include <QSettings>
#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace {
/// A program with a keyboard connected.
struct MidiShell : TestShell
{
    MidiShell()
    {
        m_core->setStorageDir(folder.path());
        m_core->task()->setIsShowLogo(false);
        auto* midi = make<zqMidiHandler>(new zqMidiInput(std::make_shared<zqMidiPorts>(inputs), nullptr),
            new zqMidiOutput(std::make_unique<RecordingClient>(outputs), nullptr));
        midi->set_currentMidiInputIndex(1);
    }

    QTemporaryDir folder;
    FakeMidiSystem inputs;
    RecordingMidi outputs;
};

/// What is lit of a frame.
struct Light
{
    float left = 2, bottom = 2, right = -2, top = -2;
    float red = 0, green = 0; ///< of the brightest point, 0 to 1
    int points = 0; ///< of the whole frame

    bool isDark() const { return red == 0 && green == 0; }
};

struct MidiKeyPage : testing::Test
{
    ~MidiKeyPage() override { page.set_isActive(false); }

    void calibrate(const QString& name, double x1, double y1, double x2, double y2)
    {
        QSettings file(path(), QSettings::IniFormat);
        file.beginGroup("setup/midikey/" + name);
        file.setValue("x1", QString::number(x1));
        file.setValue("y1", QString::number(y1));
        file.setValue("x2", QString::number(x2));
        file.setValue("y2", QString::number(y2));
    }
    double saved(const QString& key) const
    {
        return zqSettingsFile::read(path()).value("setup/midikey/" + key, -2).toDouble();
    }
    QString path() const { return shell.folder.filePath("config_zqMidiKey.ini"); }

    void play(std::initializer_list<unsigned char> message) { shell.inputs.play(message.begin(), message.size()); }
    void strike(int note, int velocity = 127) { play({0x90, uint8_t(note), uint8_t(velocity)}); }
    void release(int note) { play({0x80, uint8_t(note), 0}); }

    bool send(QEvent::Type type, int key, Qt::KeyboardModifiers modifiers, bool isRepeat = false)
    {
        QKeyEvent event(type, key, modifiers, {}, isRepeat);
        return page.eventFilter(nullptr, &event);
    }
    bool tap(int key, Qt::KeyboardModifiers modifiers = {})
    {
        const bool isTaken = send(QEvent::KeyPress, key, modifiers);
        return send(QEvent::KeyRelease, key, {}) && isTaken;
    }
    /// Places a struck key's light, and reads where it is.
    double savedLeft(int note)
    {
        strike(note);
        release(note);
        tap(Qt::Key_S);
        return saved(zqMidiNote::noteToString(uint8_t(note)) + "/x1");
    }

    Light nextFrame()
    {
        zqFrameBuffer buffer;
        shell.core()->task()->fillBuffer(&buffer);
        zqVertexFrame frame(buffer.getAvailable());
        buffer.get(frame.data(), unsigned(frame.size()));
        Light light;
        light.points = int(frame.size());
        for (const zqVertex& point : frame) {
            if (point.isBlank())
                continue;
            light.left = std::min(light.left, point.x());
            light.right = std::max(light.right, point.x());
            light.bottom = std::min(light.bottom, point.y());
            light.top = std::max(light.top, point.y());
            light.red = std::max(light.red, point.r());
            light.green = std::max(light.green, point.g());
        }
        return light;
    }
    /// Until all is dark, on a projector.
    double secondsOfLight()
    {
        constexpr double Forever = 10;
        constexpr double PointsPerSecond = 30000;
        double seconds = 0;
        for (Light light = nextFrame(); !light.isDark() && seconds < Forever; light = nextFrame())
            seconds += light.points / PointsPerSecond;
        return seconds;
    }

    MidiShell shell;
    zqMidiKeyApp page{nullptr};
};
} // namespace

TEST_F(MidiKeyPage, LightsTheKeyThatIsStruck)
{
    calibrate("C#5", -0.1, -0.05, -0.06, 0.2);
    calibrate("D5", -2, -0.05, 0.06, 0.2);
    page.set_isActive(true);
    strike(62);
    strike(64);
    EXPECT_TRUE(nextFrame().isDark()) << "keys without a place";

    strike(61);
    const Light light = nextFrame();
    EXPECT_NEAR(light.left, -0.1, 0.001);
    EXPECT_NEAR(light.right, -0.06, 0.001);
    EXPECT_NEAR(light.bottom, -0.05, 0.001);
    EXPECT_NEAR(light.top, 0.2, 0.001);
    EXPECT_FLOAT_EQ(light.red, 1);
    strike(61, 50);
    EXPECT_NEAR(nextFrame().red, 0.5, 0.01);
    strike(61, 10);
    EXPECT_NEAR(nextFrame().red, 0.1, 0.01);
}

TEST_F(MidiKeyPage, LetsLightDieAwayLikeItsString)
{
    calibrate("C5", 0, 0, 0.04, 0.25);
    page.set_isActive(true);
    strike(60);
    EXPECT_NEAR(secondsOfLight(), 50 / 30.0, 0.1);
    strike(60);
    release(60);
    EXPECT_NEAR(secondsOfLight(), 7 / 30.0, 0.05);
    play({0xB0, 64, 127});
    strike(60);
    release(60);
    EXPECT_NEAR(secondsOfLight(), 50 / 30.0, 0.1);
    page.set_sustainedDecay(100);
    strike(60);
    release(60);
    EXPECT_NEAR(secondsOfLight(), 10 / 30.0, 0.05);

    // The pedal goes up while another page is on show.
    page.set_isActive(false);
    page.set_isActive(true);
    strike(60);
    release(60);
    EXPECT_NEAR(secondsOfLight(), 7 / 30.0, 0.05);
}

TEST_F(MidiKeyPage, ShowsManyKeysWithoutFlicker)
{
    for (int note = 36; note < 96; ++note)
        calibrate(zqMidiNote::noteToString(uint8_t(note)), (note - 66) / 31.0, 0, (note - 66) / 31.0 + 0.03, 0.25);
    page.set_isActive(true);
    play({0xB0, 64, 127});
    for (int note = 36; note < 96; ++note)
        strike(note);
    constexpr int SlowestFps = 25;
    EXPECT_LE(nextFrame().points, zqPointRate / SlowestFps);
}

TEST_F(MidiKeyPage, PlacesAKeyWithTheArrows)
{
    page.set_isActive(true);
    EXPECT_FALSE(tap(Qt::Key_Up));
    page.set_isEditModeEnabled(true);
    EXPECT_TRUE(page.get_hasArrowKeys());
    EXPECT_FALSE(tap(Qt::Key_Up)) << "no key is selected";

    strike(60);
    EXPECT_FLOAT_EQ(nextFrame().red, 1) << "not saved yet";
    EXPECT_TRUE(tap(Qt::Key_Right));
    EXPECT_TRUE(tap(Qt::Key_Up));
    // Shift goes up before the arrow.
    EXPECT_TRUE(tap(Qt::Key_Right, Qt::ShiftModifier));
    EXPECT_TRUE(send(QEvent::KeyPress, Qt::Key_Right, {}, true)) << "no hotkey acts";
    release(60);
    strike(60);
    EXPECT_EQ(saved("C5/x1"), -2);
    EXPECT_TRUE(tap(Qt::Key_S));
    EXPECT_DOUBLE_EQ(saved("C5/x1"), 0.01);
    EXPECT_DOUBLE_EQ(saved("C5/x2"), 0.06);
    EXPECT_DOUBLE_EQ(saved("C5/y1"), 0.01);
    EXPECT_DOUBLE_EQ(saved("C5/y2"), 0.26);
    EXPECT_EQ(nextFrame().red, 0);
    EXPECT_FLOAT_EQ(nextFrame().green, 1);

    // Down to no width, and no further; by finer steps.
    for (int i = 0; i < 10; ++i)
        tap(Qt::Key_Left, Qt::ShiftModifier);
    EXPECT_FLOAT_EQ(nextFrame().red, 1) << "this place isn't saved";
    page.set_editSensibility(3);
    tap(Qt::Key_Left);
    tap(Qt::Key_S);
    EXPECT_DOUBLE_EQ(saved("C5/x1"), 0.005);
    EXPECT_DOUBLE_EQ(saved("C5/x2"), 0.005);

    page.set_isEditModeEnabled(false);
    EXPECT_FALSE(tap(Qt::Key_Up));
}

TEST_F(MidiKeyPage, PlacesANewKeyByItsNeighbour)
{
    calibrate("C5", 0, 0, 0.04, 0.25);
    calibrate("F#5", 0.2, 0.1, 0.24, 0.25);
    page.set_isActive(true);
    page.set_isEditModeEnabled(true);
    EXPECT_NEAR(savedLeft(64), 0.1, 1e-6) << "C and D lie between";
    EXPECT_NEAR(savedLeft(59), -0.05, 1e-6);
    EXPECT_NEAR(savedLeft(68), 0.25, 1e-6) << "from F# to G# it is one white key";
    EXPECT_NEAR(savedLeft(63), 0.1, 1e-6);
    EXPECT_NEAR(saved("D#5/y1"), 0.1, 1e-6);
    EXPECT_NEAR(savedLeft(127), 0.995, 1e-6);
}
