#include "pages.h"
#include "WindowTest.h"
#include "zqAutoApp.h"
#include "zqAutoPlayCtrl.h"
#include "zqDialogs.h"
#include "zqQmlContextObject.h"
#include "zqSettingsWrapper.h"
#include "zqSetup.h"
#include "zqSingleInstance.h"

#include <QQuickItemGrabResult>
#include <QScreen>
#include <QSignalSpy>

#include <functional>
#include <map>
#include <set>

TEST_F(Window, ShowsEveryPageAtEverySize)
{
    zqAutoApp* list = program->core->autoApp();
    for (const QSize size : {QSize(920, 400), QSize(1920, 1080)}) {
        window->resize(size);
        for (const QString& id : list->ids()) {
            QMetaObject::invokeMethod(
                window->property("appsStackLayout").value<QObject*>(), "activatePage", Q_ARG(QVariant, id));
            settle();
            EXPECT_EQ(currentPage(), id);
            EXPECT_TRUE(window->title().endsWith(" - " + program->core->currentApp()->title()));
        }
    }
}

TEST_F(Window, KeepsTheCurrentTileInSightWhateverItsSize)
{
    clickText("Visualizers");
    for (const QSize size : {QSize(1600, 1000), QSize(920, 400), QSize(1600, 1000), QSize(920, 730)}) {
        window->resize(size);
        settle(300);
        const auto isInSight = [&] {
            const QQuickItem* current = find("text", QString("Synesthesia"));
            return current && QRect({}, size).contains(place(current));
        };
        EXPECT_TRUE(QTest::qWaitFor(isInSight)) << size.width();
    }
}

TEST_F(Window, LeavesAScrolledListInItsPlaceWhenItGrowsALittle)
{
    window->resize(1280, 730);
    clickText("Visualizers");
    settle(300);
    ASSERT_TRUE(awaitText("Synesthesia"));
    QQuickItem* list = nullptr;
    for (QQuickItem* item = awaitText("Synesthesia"); item && !list; item = item->parentItem())
        list = item->inherits("QQuickGridView") ? item : nullptr;
    ASSERT_TRUE(list);
    list->setProperty("contentY", 400);
    settle();
    for (const QSize size : {QSize(1283, 730), QSize(1283, 733)}) {
        window->resize(size);
        settle(300);
        EXPECT_NEAR(list->property("contentY").toDouble(), 400, 20) << size.width() << " x " << size.height();
    }
}

static QStringList s_criticalLines;
static QtMessageHandler s_logger;

/// Remembers critical log lines while it lives.
struct CriticalLines
{
    CriticalLines()
    {
        s_criticalLines.clear();
        s_logger = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext& context, const QString& line) {
            if (type == QtCriticalMsg)
                s_criticalLines.append(line);
            if (s_logger)
                s_logger(type, context, line);
        });
    }
    ~CriticalLines() { qInstallMessageHandler(s_logger); }
};

TEST_F(Window, ShowsSomethingOnEveryPageAndInEverySettingsTab)
{
    const CriticalLines critical;
    // Light enough above the bottom bar for a line of text.
    const auto isFilled = [this] {
        auto* pages = window->property("appsStackLayout").value<QQuickItem*>();
        QQuickItem* shown = pages->isVisible() ? pages : find("isSecondLaser", false);
        const auto grab = shown ? shown->grabToImage() : nullptr;
        QSignalSpy isReady(grab.data(), &QQuickItemGrabResult::ready);
        if (!grab || !isReady.wait())
            return false;
        const QImage picture = grab->image();
        int lit = 0;
        for (int y = 0; y < picture.height() - 60; ++y)
            for (int x = 0; x < picture.width(); ++x)
                lit += qGray(picture.pixel(x, y)) > 90;
        return lit > 200;
    };
    for (const zqPageEntry& page : ravelinPages().pages) {
        const QString id = program->core->appManager()->value(page.name).value<zqAbstractApp*>()->appId();
        QMetaObject::invokeMethod(
            window->property("appsStackLayout").value<QObject*>(), "activatePage", Q_ARG(QVariant, id));
        EXPECT_EQ(currentPage(), id);
        EXPECT_TRUE(QTest::qWaitFor(isFilled, 3000)) << id.toStdString() << " stays empty";
    }

    click(button("global_settings"));
    QQuickItem* settings = find("isSecondLaser", false);
    ASSERT_TRUE(settings);
    for (const QString& tab : settings->property("titles").toStringList()) {
        click(find("text", tab, find("objectName", QString("tabs"))));
        EXPECT_TRUE(QTest::qWaitFor(isFilled, 3000)) << tab.toStdString() << " stays empty";
    }
    clickText("Image");
    click(button("global_settings"));
    EXPECT_EQ(s_criticalLines, QStringList());
}

/// One that changes what another one changes was copied from it and left unfinished. Two sliders with one id would
/// share their hotkeys, and one without an id can have none.
TEST_F(Window, GivesEachControlAPropertyAndAnIdOfItsOwn)
{
    std::map<std::pair<QObject*, QString>, QString> names;
    std::set<QString> ids;
    const std::function<void(const QQuickItem*)> collect = [&](const QQuickItem* item) {
        auto* target = item->property("bindedTarget").value<QObject*>();
        const QString property = item->property("bindedProperty").toString();
        if (!target || property.isEmpty()) {
            for (const QQuickItem* child : item->childItems())
                collect(child);
            return;
        }
        const QString name = item->property("title").toString() + item->property("text").toString();
        const QString other = names.emplace(std::pair(target, property), name).first->second;
        EXPECT_EQ(name, other) << "both change " << property.toStdString();
        if (item->inherits("QQuickSlider") && !item->property("original").value<QObject*>()) {
            const QString id = item->property("uniqueId").toString();
            EXPECT_TRUE(!id.isEmpty() && ids.insert(id).second)
                << name.toStdString() << " has the id '" << id.toStdString() << "'";
        }
    };
    collect(window->contentItem());
    EXPECT_GT(names.size(), 100u);
}

TEST_F(Window, OpensThePageThatIsClickedInTheList)
{
    click(find("text", QString("Test Controls")));
    EXPECT_EQ(currentPage(), "testControlsApp");
    click(find("text", QString("Test List")));
    EXPECT_EQ(currentPage(), "testListApp");

    click(button("global_settings"));
    EXPECT_TRUE(button("image_offset"));
    program->core->autoApp()->setCurrentId("testControlsApp");
    settle();
    EXPECT_EQ(currentPage(), "testControlsApp");
    EXPECT_TRUE(button("image_offset")) << "a step of autoplay closes the settings";
    click(find("text", QString("Test List")));
    EXPECT_FALSE(button("image_offset"));
}

TEST_F(Window, TakesTheKeysBackFromAFieldWhosePageIsLeft)
{
    const auto isTyping = [] {
        return program->core->qmlContextObject()->get_disableKeyInput();
    };
    click(find("text", QString("Test Controls")));
    const QQuickItem* field = find("objectName", QString("field"));
    click(find("objectName", QString("field")));
    zqDialogs::instance()->warn("Title", "It happened");
    settle(400);
    press(Qt::Key_F11);
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);
    press(Qt::Key_F11);
    clickText("Ok");
    settle(400);
    EXPECT_TRUE(field->hasActiveFocus()) << "a message ends the typing";

    program->core->autoApp()->setCurrentId("testListApp");
    settle();
    EXPECT_FALSE(isTyping());
    program->core->autoApp()->setCurrentId("testControlsApp");
    settle();
    EXPECT_FALSE(isTyping());
}

TEST_F(Window, ShowsThePreviewAloneInFullScreen)
{
    clickText("Test List");
    clickText("alpha");
    const QQuickItem* list = find("chosen", 0);
    ASSERT_TRUE(list);
    window->setPosition(30, 40);
    const QRect before = window->geometry();
    click(button("global_fullscreenSimulator"));
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);

    QSignalSpy next(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    click(button("global_next"));
    EXPECT_EQ(next.count(), 0) << "the window behind takes no click";
    emit program->core->qmlContextObject()->requestButtonActivate("global_next");
    EXPECT_EQ(next.count(), 1) << "but hotkeys";
    press(Qt::Key_Down);
    EXPECT_EQ(list->property("chosen"), 1) << "and arrow keys";

    emit program->core->singleInstance()->messageReceived("show");
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);
    const zqProjectionSetup* projection = program->core->setup()->projection();
    EXPECT_TRUE(projection->get_isGridVisible());
    click(button("fullscreen_exit"));
    EXPECT_FALSE(button("fullscreen_exit"));
    EXPECT_FALSE(projection->get_isGridVisible());
    EXPECT_EQ(window->geometry(), before);
}

TEST_F(Window, ComesBackFromFullScreenOntoAScreenThatIsThere)
{
    const QPoint pulled(9000, 40);
    window->setPosition(pulled);
    press(Qt::Key_F11);
    press(Qt::Key_F11);
    EXPECT_TRUE(QTest::qWaitFor([this] { return window->screen()->geometry().contains(window->geometry().center()); }));
}

TEST_F(Window, HidesThePointerThatRestsOnThePreview)
{
    const auto hasPointer = [this] {
        return window->cursor().shape() != Qt::BlankCursor;
    };
    click(button("global_fullscreenSimulator"));
    EXPECT_TRUE(hasPointer());
    EXPECT_TRUE(QTest::qWaitFor([&] { return !hasPointer(); }));
    QTest::mouseMove(window, place(button("fullscreen_exit")));
    EXPECT_TRUE(hasPointer());
    press(Qt::Key_F11);
}

TEST_F(Window, IsMaximizedAgainAfterFullScreen)
{
    window->showMaximized();
    settle();
    press(Qt::Key_F11);
    EXPECT_EQ(window->visibility(), QWindow::FullScreen);
    press(Qt::Key_F11);
    EXPECT_EQ(window->visibility(), QWindow::Maximized);
    const auto isRemembered = [] {
        return appSettings()->value("mainWindow/isMaximized").toBool();
    };
    EXPECT_TRUE(isRemembered());
    window->showNormal();
    EXPECT_FALSE(isRemembered());
}
