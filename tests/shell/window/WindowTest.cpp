#include "WindowTest.h"

#include "pages.h"
#include "quarrixsimulation.h"
#include "zqApplication.h"
#include "zqAutoApp.h"
#include "zqAutoPlayCtrl.h"
#include "zqFxManager.h"
#include "zqLaserController.h"
#include "zqSettingsWrapper.h"
#include "zqSetup.h"
#include "zqShortcutManager.h"

static zqPageTable pagesWithTests()
{
    zqPageTable table = ravelinPages();
    const auto add = [&](const QString& name, const QString& title, const QString& qml, int order) {
        table.pages.push_back({name, order, [=](zqAppManager* m) {
                                   return new TestPage(name, title, qml, m);
                               }});
    };
    add("testListApp", "Test List", "TestListPage.qml", -2);
    add("testControlsApp", "Test Controls", "TestControlsPage.qml", -1);
    return table;
}

Program::Program()
    : pages(pagesWithTests())
{
    zqAppPlatform::initResources();
    quarrix::simulation::plugIn("SIM-1");
    quarrix::simulation::plugIn("SIM-2");
    // As left by a run before.
    appSettings()->setValue("mainWindow/width", 1280);
    appSettings()->setValue("setup/burnPages", true);
    appSettings()->setValue("hardware/lit", QStringList{"SIM-1", "SIM-2"}); // nobody asks who is Laser 1
    zqAppCore::registerMetaTypes();
    pages.registerMetaTypes();
    QObject::connect(engine.get(), &QQmlEngine::warnings, [this](const QList<QQmlError>& errors) {
        for (const QQmlError& error : errors)
            warnings += error.toString().toStdString() + "\n";
    });
    QObject::connect(core.get(), &zqAppCore::initializationFinished, [this] {
        core->setAppManager(new zqAppManager(pages, core.get()));
        isLoaded = core->initQmlEngine();
    });
    EXPECT_TRUE(core->initialize());
}

Program::~Program()
{
    zqApplication::deleteWindow(*engine);
    engine.reset();
    EXPECT_EQ(warnings, "");
}

void Window::SetUp()
{
    ASSERT_TRUE(program->isLoaded);
    const zqAppCore* core = program->core.get();
    window = qobject_cast<QQuickWindow*>(program->engine->rootObjects().constFirst());
    // The window builds its pages by and by.
    const QObject* pages = window->property("appsStackLayout").value<QObject*>();
    ASSERT_TRUE(QTest::qWaitFor([=] { return pages->property("isComplete").toBool(); }, 60000));
    for (QObject* item : window->findChildren<QObject*>())
        if (item->inherits("QQuickPopup") && item->property("visible").toBool())
            QMetaObject::invokeMethod(item, "close");
    zqLaserController* laser = core->core()->laserController();
    if (laser->get_isActive())
        laser->togglePlay();
    core->autoPlayCtrl()->playMode()->reset();
    core->fxManager()->setCurrentGroupIndex(0);
    core->shortcutManager()->reset();
    // Not all settings: the program warns of pages that go.
    core->setup()->bpm()->restore(true);
    core->setup()->hueColor()->restore(true);
    for (const zqProjectorSetup* projector : core->setup()->multipleProjectors()->projectors()->items())
        projector->image()->restore(true);

    window->showNormal();
    window->resize(Size);
    window->requestActivate();
    ASSERT_TRUE(QTest::qWaitForWindowActive(window));
    window->grabWindow(); // lays everything out
    EXPECT_TRUE(QTest::qWaitFor([=] { return !find("isRenewed", true); })) << "a double click still covers its place";
    if (find("objectName", QString("tabs")))
        click(button("global_settings"));
    click(find("text", QString("Test List")));
}

void Window::takeABreath() const
{
    const auto* haste = window->findChild<QObject*>("haste");
    EXPECT_TRUE(QTest::qWaitFor([=] { return !haste->property("running").toBool(); }));
}

const zqLaserController* Window::lightLaser() const
{
    const zqLaserController* laser = program->core->core()->laserController();
    EXPECT_TRUE(QTest::qWaitFor([=] { return laser->get_connectedDevices() == 2; }));
    takeABreath();
    click(button("global_toggleLaser"));
    EXPECT_TRUE(laser->get_isActive());
    return laser;
}
