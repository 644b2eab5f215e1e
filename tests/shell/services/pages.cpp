#include "Settings.h"
#include "TestShell.h"
#include "zqFilterManager.h"
#include "zqOutputHold.h"
#include "zqPictureProvider.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

#include <thread>

TEST(OutputHold, GivesBackWhatItTookAndNoMore)
{
    const FreshSettings fresh;
    const TestShell shell;
    zqSoundLevelFilter* gate = shell.core()->filterManager()->soundLevelFilter();
    gate->setSoundLevel(0);
    const auto isDarkInSilence = [gate] {
        zqVertex point(0, 0, 1, 1, 1);
        gate->process(point);
        return point.isBlank();
    };

    zqOutputHold page;
    zqOutputHold other(zqOutputHold::Effects);
    page.take();
    page.take();
    other.take();
    // The user switches the gate on meanwhile.
    gate->setEnabled(true);
    EXPECT_FALSE(isDarkInSilence());
    EXPECT_TRUE(shell.effects->get_isBlocked());

    page.giveBack();
    EXPECT_TRUE(isDarkInSilence());
    EXPECT_TRUE(shell.effects->get_isBlocked()) << "by the other one";
    other.giveBack();
    EXPECT_FALSE(shell.effects->get_isBlocked());
}

TEST(PictureProvider, IsBlackWhileThereIsNoPicture)
{
    zqLatestPicture latest;
    zqPictureProvider provider([&] { return latest.get(); });
    QSize size;
    EXPECT_EQ(provider.requestImage("1", &size, {}).pixelColor(0, 0), QColor(Qt::black));
    QImage white(30, 20, QImage::Format_RGB32);
    white.fill(Qt::white);
    latest.set(white);
    EXPECT_EQ(provider.requestImage("2", &size, {}), white);
    EXPECT_EQ(size, white.size());
}

TEST(PictureNews, DontPileUpInABusyWindow)
{
    QObject window;
    int told = 0;
    zqPictureNews news;
    for (int round = 1; round <= 2; ++round) {
        std::thread camera([&] {
            for (int picture = 0; picture < 100; ++picture)
                news.spread(&window, [&] { ++told; });
        });
        camera.join();
        EXPECT_EQ(told, round - 1);
        QCoreApplication::processEvents();
        EXPECT_EQ(told, round);
    }
}
