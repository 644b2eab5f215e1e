#include "FakeMidiSystem.h"
#include "TestShell.h"
#include "zqMidiHandler.h"
#include "zqMidiManager.h"
#include "zqMidiPorts.h"
#include "zqPianoApp.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

struct PianoPage : testing::Test
{
    PianoPage() { zqMidiManager::getSharedManager()->reset(); }

    bool send(QEvent::Type type, int key, Qt::KeyboardModifiers modifiers, bool isRepeat = false)
    {
        QKeyEvent event(type, key, modifiers, {}, isRepeat);
        return page.eventFilter(nullptr, &event);
    }
    bool press(int key, Qt::KeyboardModifiers modifiers = {}) { return send(QEvent::KeyPress, key, modifiers); }
    bool release(int key) { return send(QEvent::KeyRelease, key, {}); }

    /// Newest first.
    static std::vector<int> heldNotes()
    {
        std::vector<zqMidiNoteRecord> records;
        zqMidiManager::getSharedManager()->getNotesPlayed(records);
        std::vector<int> held;
        for (const zqMidiNoteRecord& record : records)
            if (record.held)
                held.push_back(record.note);
        return held;
    }

    FakeMidiSystem others; ///< as the rest of the program sees it
    struct : TestShell
    {
        using TestShell::make;
    } shell;
    FakeMidiSystem midi;
    std::shared_ptr<zqMidiPorts> ports = std::make_shared<zqMidiPorts>(midi);
    zqPianoApp page{nullptr, new zqMidiInput(ports, nullptr)};
};

TEST_F(PianoPage, PlaysTheLetterKeys)
{
    page.set_isActive(true);
    EXPECT_TRUE(press(Qt::Key_Q));
    EXPECT_TRUE(press(Qt::Key_M));
    EXPECT_FALSE(press(Qt::Key_R, Qt::ShiftModifier)) << "there is no black key above";
    EXPECT_FALSE(press(Qt::Key_T, Qt::ControlModifier));
    EXPECT_THAT(heldNotes(), ElementsAre(96, 53));

    // X11 repeats a held key by releases and presses.
    send(QEvent::KeyRelease, Qt::Key_Q, {}, true);
    send(QEvent::KeyPress, Qt::Key_Q, {}, true);
    EXPECT_THAT(heldNotes(), ElementsAre(96, 53));
    release(Qt::Key_Q);
    release(Qt::Key_M);

    press(Qt::Key_Q, Qt::ShiftModifier);
    EXPECT_THAT(heldNotes(), ElementsAre(54));
    EXPECT_TRUE(release(Qt::Key_Q)) << "Shift went up first";
    EXPECT_THAT(heldNotes(), IsEmpty());

    EXPECT_EQ(page.getKey(53), "q");
    EXPECT_EQ(page.getKey(54), "Q");
    EXPECT_EQ(page.getKey(97), "M");
    EXPECT_EQ(page.getKey(52), "");
}

TEST_F(PianoPage, LetsNoNoteSoundOn)
{
    page.set_isActive(true);
    for (const auto& interrupt : std::vector<std::function<void()>>{[&] { page.set_currentSoundInputIndex(1); },
             [&] {
                 page.set_isActive(false);
             }}) {
        page.resetSettings();
        press(Qt::Key_Q);
        page.playNote(70, true);
        ASSERT_THAT(heldNotes(), ElementsAre(70, 53));
        interrupt();
        EXPECT_THAT(heldNotes(), IsEmpty());
        EXPECT_FALSE(page.player()->isNotePlaying(53));
    }
}

TEST_F(PianoPage, ListensToADeviceWhileOnShow)
{
    page.set_currentSoundInputIndex(2);
    EXPECT_EQ(midi.openId, -1);
    page.set_isActive(true);
    EXPECT_EQ(midi.openId, 2);
    EXPECT_FALSE(press(Qt::Key_Q)) << "the letters are hotkeys again";
    const unsigned char noteOn[] = {0x90, 60, 100};
    midi.play(noteOn, sizeof noteOn);
    EXPECT_THAT(heldNotes(), ElementsAre(60));

    // The row follows its device; without the device the letters play.
    midi.plugged = {{2, "Pad"}};
    ports->check();
    EXPECT_EQ(page.get_currentSoundInputIndex(), 1);
    EXPECT_EQ(midi.openId, 2);
    midi.plugged.clear();
    ports->check();
    EXPECT_EQ(page.get_currentSoundInputIndex(), 0);
    EXPECT_TRUE(press(Qt::Key_Q));
    midi.plugged = {{5, "Pad"}};
    ports->check();
    EXPECT_EQ(midi.openId, 5) << "its plug was out for a moment";
    page.set_isActive(false);
}

TEST_F(PianoPage, LeavesThePadsThatPlayTheShowAlone)
{
    auto* handler
        = shell.make<zqMidiHandler>(new zqMidiInput(std::make_shared<zqMidiPorts>(others), nullptr), new zqMidiOutput);
    handler->set_currentMidiInputIndex(2);
    page.set_isActive(true);
    page.set_currentSoundInputIndex(1);
    EXPECT_EQ(midi.openId, 1);
    EXPECT_EQ(others.openId, 2);
    page.set_currentSoundInputIndex(2);
    EXPECT_EQ(midi.openId, 2);
    EXPECT_EQ(others.openId, -1) << "its notes would come twice";
    page.set_isActive(false);
    EXPECT_EQ(others.openId, 2);
}

TEST_F(PianoPage, LeavesTheLaserOfOtherPagesAlone)
{
    const zqVisualizationTask& task = *shell.core()->task();
    page.set_currentVisualizer(zqPianoApp::Slate);
    EXPECT_EQ(task.getBaseVisualizer(), nullptr);
    page.set_isActive(true);
    const zqVisualizer* slates = task.getBaseVisualizer();
    EXPECT_NE(slates, nullptr);
    page.set_currentVisualizer(zqPianoApp::Circle);
    EXPECT_NE(task.getBaseVisualizer(), slates);
    page.set_isActive(false);
    page.resetSettings();
    EXPECT_EQ(task.getBaseVisualizer(), nullptr);
}
