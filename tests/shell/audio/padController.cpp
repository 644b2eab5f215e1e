#include "FakeMidiSystem.h"
#include "RecordingMidi.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqApcMiniController.h"
#include "zqBaseAppManager.h"
#include "zqButtonHotkeyManager.h"
#include "zqHotkeyManager.h"
#include "zqMidiHandler.h"
#include "zqMidiPorts.h"
#include "zqRaveModeHotkeyManager.h"
#include "zqSliderHotkeyManager.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QSignalSpy>
#include <gmock/gmock.h>

using Message = RecordingMidi::Message;

namespace {
/// Shows one visualizer of the id "rings".
struct Page : zqAbstractApp
{
    explicit Page(QObject* parent)
        : zqAbstractApp("page", "Page", parent)
    {
    }
    zqVisualizeItem getVisItem(const QString& id) const override { return id == rings.id ? rings : zqVisualizeItem(); }
    bool setVisById(const QString& id) override
    {
        chosen = id;
        return true;
    }

    struct Rings : zqVisualizer
    {
        QString visualizerName() const override { return "rings"; }
        void draw() override { }
    };
    zqVisualizeItem rings{"rings", "Rings", std::make_shared<Rings>()};
    QString chosen;
};

/// The services that pads act on, and a pad controller.
struct Shell : TestShell
{
    Shell(FakeMidiSystem& inputs, RecordingMidi& midi)
    {
        const auto ports = std::make_shared<zqMidiPorts>(inputs);
        auto* output = new zqMidiOutput(std::make_unique<RecordingClient>(midi), nullptr);
        auto* handler = make<zqMidiHandler>(new zqMidiInput(ports, nullptr), output);
        make<zqHotkeyManager>();
        make<zqButtonHotkeyManager>();
        make<zqSliderHotkeyManager>();
        auto* pages = make<zqBaseAppManager>();
        page = new Page(pages);
        pages->addApp(page);
        pages->setActiveApp(page);
        auto* pads = make<zqApcMiniController>();
        pads->init();
        pads->initRaveHotkeyManager(&playlistEditor);
        pads->set_isActiveVis(true);
        handler->set_currentMidiOutputIndex(2);
    }

    Page* page;
    zqRaveModeHotkeyManager playlistEditor{nullptr};
};

struct PadController : testing::Test
{
    void press(unsigned char note) { pads->onMidiNoteReceived({note, 100, true, 0}); }
    void bind(const QString& id, const QString& type, int color = 0)
    {
        shell.hotkeys->set({id, type, color, "5"}, "C5");
    }
    /// What the pads show after the next refresh, which ends with the last pad.
    std::map<int, int> allLights()
    {
        midi.forget();
        QCoreApplication::processEvents();
        std::vector<Message> sent;
        do
            sent = midi.sent(sent.size() + 1);
        while (!sent.empty() && sent.back()[1] != 126);
        std::map<int, int> lights;
        for (const Message& message : sent)
            lights[message[1]] = message[2];
        return lights;
    }

    FreshSettings fresh;
    FakeMidiSystem inputs;
    RecordingMidi midi;
    Shell shell{inputs, midi};
    zqApcMiniController* pads = shell.apcMiniController();
};
} // namespace

TEST_F(PadController, DoesWhatTheHotkeyOfAPadNames)
{
    QStringList done;
    QObject::connect(pads, &zqApcMiniController::buttonActivated, [&](auto id) { done += "button " + id; });
    QObject::connect(pads, &zqApcMiniController::visShortcutActivated, [&](auto id) { done += "visualizer " + id; });
    QObject::connect(pads, &zqApcMiniController::appShortcutActivated, [&](auto id) { done += "page " + id; });
    QObject::connect(pads, &zqApcMiniController::raveShortcutActivated, [&](auto id) { done += "playlist " + id; });
    QObject::connect(pads, &zqApcMiniController::effectShortcutActivated, [&](auto i) { done += "effect " + i.id(); });
    QObject::connect(
        pads, &zqApcMiniController::sliderValueShortcutActivated, [&](auto i) { done += "value " + i.data(); });

    for (const QString& type : {zqShortcutItem::BUTTON_TYPE, zqShortcutItem::VISUALIZER_TYPE, zqShortcutItem::APP_TYPE,
             zqShortcutItem::RAVE_TYPE, zqShortcutItem::SLIDER_VALUE_TYPE, zqShortcutItem::EFFECT_TYPE}) {
        bind("x", type);
        press(60);
    }
    EXPECT_EQ(done.join(", "), "button x, visualizer x, page x, playlist x, value 5") << "effects are off";
    EXPECT_EQ(shell.page->chosen, "x");

    done.clear();
    pads->onMidiNoteReceived({60, 0, false, 0});
    pads->set_isActiveVis(false);
    bind("x", zqShortcutItem::VISUALIZER_TYPE);
    press(60);
    pads->set_isActiveEffect(true);
    bind("x", zqShortcutItem::EFFECT_TYPE);
    press(60);
    EXPECT_EQ(done.join(", "), "effect x");
}

TEST_F(PadController, GivesAPadToTheEditorThatWaits)
{
    bind("play", zqShortcutItem::BUTTON_TYPE);
    QSignalSpy clicks(pads, &zqApcMiniController::buttonActivated);
    zqAbstractHotkeyManager* const editors[]
        = {shell.buttonHotkeyManager(), &shell.playlistEditor, shell.hotkeyManager()};
    for (zqAbstractHotkeyManager* editor : editors) {
        editor->initShortcutItem("x");
        editor->set_isSetMode(true);
        press(62);
        EXPECT_EQ(editor->get_shortcut(), "d5");

        editor->set_currentInputSource(zqAbstractHotkeyManager::InputSource_Keyboard);
        editor->set_isSetMode(true);
        press(60);
        EXPECT_TRUE(editor->get_isSetMode());
        editor->set_isSetMode(false);
        EXPECT_EQ(clicks.count(), editor == shell.hotkeyManager() ? 1 : 0) << "buttons come before the last editor";
    }
}

TEST_F(PadController, MovesTheSliderOfAFader)
{
    shell.sliderHotkeyManager()->initShortcutItem("speed");
    shell.sliderHotkeyManager()->set_isSetMode(true);
    pads->onMidiMessageReceived({48, 1});
    QSignalSpy moves(pads, &zqApcMiniController::faderActivated);
    for (const unsigned char value : {0, 127})
        pads->onMidiMessageReceived({48, value});
    pads->onMidiMessageReceived({49, 127});
    ASSERT_EQ(moves.count(), 2);
    EXPECT_EQ(moves[0], (QVariantList{"speed", 0.0}));
    EXPECT_EQ(moves[1], (QVariantList{"speed", 1.0}));

    shell.sliderHotkeyManager()->initShortcutItem("size");
    shell.sliderHotkeyManager()->set_isSetMode(true);
    pads->onMidiMessageReceived({7, 1});
    shell.hotkeys->set({"x", zqShortcutItem::VISUALIZER_TYPE, 0, {}}, "7");
    pads->onMidiMessageReceived({7, 127});
    EXPECT_EQ(moves.back(), (QVariantList{"size", 1.0})) << "the key 7 took the control's place";
}

TEST_F(PadController, LeavesTheSliderOfAFaderThatTrembles)
{
    shell.hotkeys->set({"power", zqShortcutItem::SLIDER_TYPE, 0, {}}, zqShortcutManager::controlText("7"));
    QSignalSpy moves(pads, &zqApcMiniController::faderActivated);
    const auto hear = [&](std::initializer_list<int> values) {
        moves.clear();
        for (const int value : values)
            pads->onMidiMessageReceived({7, static_cast<unsigned char>(value)});
        return moves.count();
    };
    EXPECT_EQ(hear({100, 101, 100, 99, 100}), 0) << "nobody has touched it";
    EXPECT_EQ(hear({90, 80, 79, 80, 81}), 2);
    EXPECT_EQ(hear({2, 1, 0, 1, 0}), 2) << "down to the end";
    EXPECT_EQ(hear({126, 127, 126, 127}), 2);
    EXPECT_EQ(hear({25, 25, 25}), 3) << "a pedal";
    EXPECT_EQ(hear({24, 24, 25, 25, 24}), 0) << "each one heard twice";
    EXPECT_EQ(hear({127, 127, 0, 127}), 4) << "a button";

    shell.sliderHotkeyManager()->initShortcutItem("speed");
    shell.sliderHotkeyManager()->set_isSetMode(true);
    hear({126, 127, 126});
    EXPECT_TRUE(shell.sliderHotkeyManager()->get_isSetMode()) << "another fader is meant";
    pads->onMidiMessageReceived({8, 64});
    EXPECT_FALSE(shell.sliderHotkeyManager()->get_isSetMode());
}

TEST_F(PadController, LightsPadsInTheColoursOfTheirHotkeys)
{
    shell.core()->task()->setVisualizer(shell.page->rings.visualizer.get(), 0);
    shell.buttonHotkeyManager()->setEnabled("on", true);
    pads->set_isBlinking(true);
    const struct
    {
        const char* id;
        QString type;
        int color;
        int light;
    } cases[] = {
        {"rings", zqShortcutItem::VISUALIZER_TYPE, 3, 4},
        {"other", zqShortcutItem::VISUALIZER_TYPE, 3, 0},
        {"glow", zqShortcutItem::EFFECT_TYPE, 3, 0},
        {"on", zqShortcutItem::BUTTON_TYPE, 1, 1},
        {"off", zqShortcutItem::BUTTON_TYPE, 1, 0},
        {"page", zqShortcutItem::APP_TYPE, 5, 6},
        {"elsewhere", zqShortcutItem::APP_TYPE, 5, 5},
        {"list", zqShortcutItem::RAVE_TYPE, 200, 0},
    };
    unsigned char pad = 0;
    for (const auto& c : cases)
        shell.hotkeys->set({c.id, c.type, c.color, {}}, zqMidiNote::noteToString(pad++));

    auto lights = allLights();
    EXPECT_EQ(lights.size(), 127u);
    pad = 0;
    for (const auto& c : cases)
        EXPECT_EQ(lights[pad++], c.light) << c.id;

    pads->set_isBlinking(false);
    shell.hotkeys->set({"rings", zqShortcutItem::VISUALIZER_TYPE, 3, {}}, "C5");
    lights = allLights();
    EXPECT_EQ(lights[0], 0);
    EXPECT_EQ(lights[60], 3);

    // A page that takes the pads' device gives it back.
    shell.midiHandler()->set_isActive(false);
    shell.midiHandler()->set_isActive(true);
    lights = allLights();
    EXPECT_EQ(lights.size(), 127u);
    EXPECT_EQ(lights[60], 3);
    shell.core()->task()->setVisualizer(nullptr, 0);
}

TEST_F(PadController, BlinksForAnEffectOnlyWhileItsListIsChosen)
{
    static constexpr int Red = 3;
    static constexpr int BlinkingRed = 4;
    const QString effect = "Color Fade";
    pads->set_isBlinking(true);
    shell.effects->set_isEnabled(true);
    shell.hotkeys->set({effect, zqShortcutItem::EFFECT_TYPE, Red, {}}, zqMidiNote::noteToString(0));
    allLights();
    ASSERT_TRUE(shell.effects->setCurrentEffect(effect));
    EXPECT_EQ(allLights()[0], BlinkingRed);
    shell.effects->setCurrentGroupIndex(0);
    EXPECT_EQ(allLights()[0], Red);
    ASSERT_TRUE(shell.effects->setCurrentEffect(effect));
    EXPECT_EQ(allLights()[0], BlinkingRed);
}
