#include "WindowTest.h"
#include "zqApcMiniController.h"
#include "zqLaserController.h"
#include "zqSingleInstance.h"

#include <QProcess>
#include <QScreen>
#include <QTemporaryDir>

#include <functional>

[[gnu::used]] extern const char* const neededDesktop = "1600x1200";

struct Desktop : Window
{
    static void SetUpTestSuite()
    {
        manager = std::make_unique<QProcess>();
        manager->start("openbox", {"--config-file", "/etc/xdg/openbox/rc.xml"});
        ASSERT_TRUE(manager->waitForStarted()) << "please install openbox";
        Window::SetUpTestSuite();
    }
    static void TearDownTestSuite()
    {
        Window::TearDownTestSuite();
        manager->kill();
        manager->waitForFinished();
        manager.reset();
    }
    void SetUp() override
    {
        Window::SetUp();
        ASSERT_TRUE(QTest::qWaitFor([this] { return window->frameMargins().top() > 0; })) << "nobody manages windows";
        // A busy desktop may still answer to the size before.
        for (int i = 0; i < 3 && window->geometry() != Place; i++) {
            window->setGeometry(Place);
            isAtPlace();
        }
        ASSERT_TRUE(isAtPlace());
    }

    /// Also a moment later.
    bool isAtPlace() const
    {
        const auto isThere = [this] {
            return window->isExposed() && window->geometry() == Place;
        };
        return QTest::qWaitFor(isThere) && !QTest::qWaitFor([=] { return !isThere(); }, StillMs);
    }

    /// As the desktop's own buttons do. Returns when it is done.
    void ask(const QString& command) const
    {
        QProcess::execute("xdotool", {command, "--sync", QString::number(window->winId())});
    }

    static constexpr int StillMs = 300;
    static constexpr QRect Place{150, 100, 1000, 700};
    static inline std::unique_ptr<QProcess> manager;
};

TEST_F(Desktop, GivesTheWindowItsOldPlaceAndSize)
{
    using Step = std::function<void()>;
    const auto waitFor = [](const std::function<bool()>& isReached) {
        return Step([=] { EXPECT_TRUE(QTest::qWaitFor(isReached)); });
    };
    const Step f11 = [this] {
        press(Qt::Key_F11);
    };
    const Step escape = [this] {
        press(Qt::Key_Escape);
    };
    const Step preview = [this] {
        click(button("global_fullscreenSimulator"));
    };
    const Step full = waitFor([this] { // not only as large as when it was closed
        return window->visibility() == QWindow::FullScreen && window->isExposed()
            && window->size() == window->screen()->size();
    });
    const Step close = [this] {
        window->close();
    };
    const Step hidden = waitFor([this] { return !window->isExposed(); });
    const Step startAgain = [] {
        emit program->core->singleInstance()->messageReceived("show");
    };
    const Step minimize = [this] {
        ask("windowminimize");
    };
    const Step maximize = [this] {
        window->showMaximized();
    };
    const Step maximized = waitFor([this] {
        return window->visibility() == QWindow::Maximized && window->width() == window->screen()->size().width();
    });
    const Step restore = [this] {
        window->showNormal();
    };

    const std::vector<Step> ways[] = {
        {f11, full, f11},
        {preview, full, escape},
        {close, hidden, startAgain},
        {f11, full, close, hidden, startAgain, full, f11},
        {minimize, hidden, startAgain},
        {maximize, maximized, close, hidden, startAgain, maximized, restore},
    };
    for (const std::vector<Step>& way : ways) {
        for (const Step& step : way)
            step();
        if (isAtPlace())
            continue;
        ADD_FAILURE() << "way " << &way - ways << " leads to " << window->x() << ", " << window->y() << ", "
                      << window->width() << " x " << window->height();
        window->setGeometry(Place); // the next one has nothing to do with it
    }
}

TEST_F(Desktop, LetsAPadBringLightOnlyWhileTheWindowShows)
{
    const zqLaserController* laser = lightLaser();
    const auto pad = [=] {
        emit program->core->apcMiniController()->buttonActivated("global_toggleLaser");
        return laser->get_isActive();
    };
    EXPECT_FALSE(pad());
    takeABreath();
    ask("windowminimize");
    EXPECT_TRUE(QTest::qWaitFor([this] { return window->visibility() == QWindow::Minimized; }));
    EXPECT_FALSE(pad());
    takeABreath();
    ask("windowactivate");
    EXPECT_TRUE(QTest::qWaitFor([this] { return window->isExposed() && window->isActive(); }));
    EXPECT_TRUE(pad()) << "only a click may have meant the window";
}

TEST(Scale, IsTheDesktopsInAWaylandSessionOfKde)
{
    const QTemporaryDir home;
    QProcessEnvironment kde = QProcessEnvironment::systemEnvironment();
    kde.remove("QT_QPA_PLATFORM");
    kde.insert("XDG_DATA_HOME", home.path());
    kde.insert("WAYLAND_DISPLAY", "none");
    kde.insert("XDG_CURRENT_DESKTOP", "KDE");
    kde.insert("QT_AUTO_SCREEN_SCALE_FACTOR", "0");
    kde.insert("QT_FONT_DPI", "144");
    QProcess program;
    program.setProcessEnvironment(kde);
    program.start(RAVELIN_PROGRAM, QStringList());
    QProcess look;
    look.start("xdotool", {"search", "--sync", "--onlyvisible", "--name", "^Ravelin v", "getwindowgeometry"});
    EXPECT_TRUE(look.waitForFinished());
    EXPECT_TRUE(look.readAll().contains("1380x1095")) << "150 % of 920 x 730";
    program.terminate();
    EXPECT_TRUE(program.waitForFinished());
}
