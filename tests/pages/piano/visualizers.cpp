#include "../../figures/support/Stage.h"
#include "zqMidi3dVisualizer.h"
#include "zqMidiBeamsVisualizer.h"
#include "zqMidiCirclesVisualizer.h"
#include "zqMidiStaffVisualizer.h"
#include "zqPointRate.h"
#include "zqTools.h"

#include <QThread>

#include <gtest/gtest.h>

static void play(std::initializer_list<int> notes, bool on)
{
    for (int note : notes) {
        zqMidiNote event;
        event.note = uint8_t(note);
        event.velocity = 100;
        event.on = on;
        zqMidiManager::getSharedManager()->addEvent(event);
    }
}

static long litPoints(const zqVertexFrame& frame)
{
    return std::count_if(frame.begin(), frame.end(), [](const zqVertex& point) { return !point.isBlank(); });
}

struct NoteVisualizers : testing::Test
{
    NoteVisualizers()
    {
        zqMidiManager::getSharedManager()->reset();
        stage.hasSound = false;
    }
    ~NoteVisualizers() override { zqMidiManager::getSharedManager()->reset(); }

    Stage stage;
};

TEST_F(NoteVisualizers, ShowAChordWithoutFlicker)
{
    constexpr int SlowestFps = 25;
    std::vector<std::unique_ptr<zqVisualizer>> all;
    all.push_back(std::make_unique<zqMidiStaffVisualizer>(zqMidiStaffVisualizer::Staff));
    all.push_back(std::make_unique<zqMidiStaffVisualizer>(zqMidiStaffVisualizer::Notes));
    all.push_back(std::make_unique<zqMidiBeamsVisualizer>());
    all.push_back(std::make_unique<zqMidiCirclesVisualizer>());
    all.push_back(std::make_unique<zqMidi3dCubesVisualizer>());
    all.push_back(std::make_unique<zqMidi3dSlatesVisualizer>());
    for (std::unique_ptr<zqVisualizer>& visualizer : all) {
        const std::string name = visualizer->visualizerName().toStdString();
        stage.show(std::move(visualizer));
        const long before = litPoints(stage.nextFrame());
        EXPECT_EQ(before > 0, name == "Staff") << name;
        play({48, 52, 55, 60, 64, 67, 70, 72, 76, 79}, true);
        QThread::msleep(200);
        const zqVertexFrame& frame = stage.nextFrame();
        EXPECT_GT(litPoints(frame), 100) << name;
        EXPECT_LE(int(frame.size()), zqPointRate / SlowestFps) << name;
        zqMidiManager::getSharedManager()->reset();
    }
}

TEST_F(NoteVisualizers, ShowWhatWasHeldForASecond)
{
    stage.show<zqMidi3dCubesVisualizer>();
    play({121}, true);
    EXPECT_EQ(litPoints(stage.nextFrame()), 0) << "above the grid";
    play({60}, true);
    QThread::msleep(30);
    play({60}, false);
    QThread::msleep(300);
    EXPECT_GT(litPoints(stage.nextFrame()), 0);
    QThread::msleep(750);
    EXPECT_EQ(litPoints(stage.nextFrame()), 0);
}
