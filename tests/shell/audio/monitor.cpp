#include "SyntheticMusic.h"
#include "TestShell.h"
#include "zqDebugWidget.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"

#include <QCheckBox>
#include <QLabel>
#include <QSignalSpy>
#include <QTest>
#include <gtest/gtest.h>

struct AudioMonitor : testing::Test
{
    AudioMonitor() { window.resize(700, 400); }

    void check(const char* name, bool isChecked = true) { window.findChild<QCheckBox*>(name)->setChecked(isChecked); }
    QString text(const char* name) { return window.findChild<QLabel*>(name)->text(); }
    void hear(int blocks)
    {
        SyntheticMusic music;
        const auto sound = std::make_shared<zqSoundData>();
        for (; blocks > 0; --blocks) {
            sound->Update(music.next());
            shell.core()->musicManager()->updateWith(sound, 1.0f / AudioBlock::BlocksPerSecond);
        }
    }

    TestShell shell;
    zqDebugWidget window{nullptr};
};

TEST_F(AudioMonitor, RestsUntilEnabled)
{
    const QImage before = window.grab().toImage();
    hear(60);
    EXPECT_EQ(window.grab().toImage(), before);

    check("enableCheckBox");
    hear(60);
    EXPECT_TRUE(QTest::qWaitFor([&] { return text("labelBpmBest").startsWith("BPM BEST "); }));
    EXPECT_NE(window.grab().toImage(), before);
}

TEST_F(AudioMonitor, ShowsTheLegendOfTheLastGroup)
{
    check("basicCheckBox");
    check("stereoCheckBox");
    check("vantrelpeakCheckBox");
    EXPECT_TRUE(text("labelLegend").startsWith("basic > green: STEREO_LEFT"));
    check("stereoCheckBox", false);
    EXPECT_EQ(text("labelLegend"), "");
}
