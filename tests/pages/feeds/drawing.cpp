#include "../../figures/support/Stage.h"
#include "zqAppPlatform.h"
#include "zqFeedObject.h"
#include "zqFeedVisualizer.h"
#include "zqInfoValues.h"
#include "zqSvgFontManager.h"
#include "zqTools.h"

#include <QTemporaryDir>
#include <gtest/gtest.h>

#include <algorithm>
#include <limits>

namespace {

struct FeedOnStage : testing::Test
{
    void show(const QVariant& info)
    {
        feed.setInfo(0, info);
        QThreadPool::globalInstance()->waitForDone();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::MetaCall);
    }

    /// What is lit in the next frame, in laser units.
    zqRect box()
    {
        zqRect box;
        bool isFirst = true;
        for (const zqVertex& v : stage.nextFrame()) {
            if (v.isBlank())
                continue;
            const zqRect point(v.x(), v.y(), 0, 0);
            box = isFirst ? point : box.united(point);
            isFirst = false;
        }
        return box;
    }

    const QString logo = zqTools::resourceDir() + "/ild/logos/Wired 02.ild";
    Stage stage;
    zqFeedVisualizer& feed = stage.show<zqFeedVisualizer>();
};
} // namespace

TEST(Count, IsShortened)
{
    const std::pair<int, const char*> cases[] = {{-1, "-1"}, {9999, "9999"}, {10000, "10.0K"}, {23456, "23.5K"},
        {99999, "100.0K"}, {456789, "456K"}, {999999, "999K"}, {2500000, "2.50M"}, {34567890, "34.6M"},
        {250000000, "250M"}, {std::numeric_limits<int>::max(), ""}};
    for (const auto& [count, text] : cases)
        EXPECT_EQ(zqFeedObject::shortCount(count), text);
}

TEST_F(FeedOnStage, ShowsAnotherServiceAtOnce)
{
    feed.setInfo(1, "I");
    stage.play(0.5);
    EXPECT_EQ(box().height(), 0);
    feed.setCurrentService(1);
    QThreadPool::globalInstance()->waitForDone();
    stage.play(0.5);
    EXPECT_GT(box().height(), 0.1f);
    feed.setInfo(1, QVariant());
    EXPECT_GT(box().height(), 0.1f) << "nothing new leaves the old text alone";
}

TEST_F(FeedOnStage, ReadsATextFromItsBeginningWhenItComesBack)
{
    show("I");
    stage.play(1.5);
    const float left = box().left();
    stage.core->task()->setVisualizer(nullptr, 0);
    stage.core->task()->setVisualizer(&feed, 0);
    stage.play(0.5);
    EXPECT_GT(box().left(), left + 0.1f);
}

TEST_F(FeedOnStage, RunsOnWhileItsTextIsCorrected)
{
    const auto write = [this](const char* text, bool isCorrection) {
        feed.setInfo(0, text, isCorrection);
        return box().left();
    };
    show("II");
    stage.play(1.5);
    const float left = box().left();
    EXPECT_NEAR(write("II%Q&", true), left, 0.1f) << "the old letters, until the new ones are read";
    show(QVariant()); // waits for them
    EXPECT_NEAR(write("II%Q&", true), left, 0.1f);
    EXPECT_GT(box().width(), 0.2f);
    write("III", false);
    stage.play(0.2);
    EXPECT_GT(box().left(), left + 0.1f) << "another text enters from the edge";
}

TEST_F(FeedOnStage, RunsAllMessagesInSpace)
{
    feed.set3d(true, false);
    feed.setSpeed(5);
    show(QStringList{QString(300, ' '), "I"});
    bool isSeen = false;
    for (int second = 0; second < 60 && !isSeen; ++second) {
        stage.play(1);
        isSeen = box().height() > 0;
    }
    EXPECT_TRUE(isSeen);
}

TEST_F(FeedOnStage, WritesAllThatFitsIntoAPictureAndDoesntFlicker)
{
    zqAppPlatform::addVectorFonts(stage.core->svgFontManager());
    feed.setFontFamily(stage.core->svgFontManager()->titles(false).indexOf("Doris")); // has the most curves
    feed.setTextSize(0.5f);
    show(QString("O").repeated(200));
    stage.play(5);
    int left = 0, right = 0;
    for (const zqVertex& v : stage.nextFrame()) {
        left += !v.isBlank() && v.x() < -0.8f;
        right += !v.isBlank() && v.x() > 0.8f;
    }
    EXPECT_GT(left, 30);
    EXPECT_NEAR(right, left, 15);
    EXPECT_LE(stage.nextFrame().size(), size_t(stage.core->task()->renderer()->rate() / 25));
}

TEST_F(FeedOnStage, PlaysTheLogoOnceBeforeTheNews)
{
    show(QVariant::fromValue(zqNewsInfo{logo, {"-"}}));
    EXPECT_GT(box().height(), 0.3f);
    show(QVariant::fromValue(zqNewsInfo{logo + "x", {"I"}}));
    stage.play(0.5);
    EXPECT_NEAR(box().height(), 0.125f, 0.02f) << "a missing logo holds nothing up";
    show("-");
    stage.play(0.5);
    EXPECT_LT(box().height(), 0.02f) << "plain text has no logo";
}

/// A drawing's file, from what stands within its page of 9 by 9.
static QString writeDrawing(const QTemporaryDir& dir, const QByteArray& shapes)
{
    QFile file(dir.filePath("a.svg"));
    if (file.open(QIODevice::WriteOnly))
        file.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9' stroke='red'>" + shapes + "</svg>");
    return file.fileName();
}

TEST_F(FeedOnStage, DrawsLogoAndNumberWithoutFlicker)
{
    const QTemporaryDir dir;
    QByteArray lines;
    for (char y = '0'; y <= '9'; ++y)
        lines += QByteArray("<path d='M0 ") + y + QByteArray("h1").repeated(9) + "'/>";
    zqLogoTextObject pair(writeDrawing(dir, lines));
    pair.setText("1234");
    pair.start();
    QThreadPool::globalInstance()->waitForDone();
    pair.innerDraw(stage.core->task()->renderer());
    EXPECT_LE(stage.nextFrame().size(), 1000u) << "a 30th of a second";
}

TEST_F(FeedOnStage, FitsLogoAndNumberIntoThePicture)
{
    const QTemporaryDir dir;
    zqLogoTextObject pair(writeDrawing(dir, "<path d='M1 1H8V8H1Z'/>"));
    pair.start();
    const auto widthOf = [&](const QString& text) {
        pair.setText(text);
        QThreadPool::globalInstance()->waitForDone();
        pair.innerDraw(stage.core->task()->renderer());
        return box();
    };
    const zqRect few = widthOf("12");
    EXPECT_NEAR(few.height(), 0.56f, 0.02f);
    EXPECT_NEAR(few.left(), -few.right(), 0.02f);
    const zqRect many = widthOf("123456789012345");
    EXPECT_NEAR(many.width(), 1.88f, 0.02f);
    EXPECT_LT(many.height(), 0.5f);
}
