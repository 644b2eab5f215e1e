#include "ScriptedDialogs.h"
#include "WindowTest.h"
#include "zqAudioDecoder.h"
#include "zqAutoPlayCtrl.h"
#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqCustomFxManager.h"
#include "zqDialogs.h"
#include "zqFxManager.h"
#include "zqQmlContextObject.h"
#include "zqSetup.h"
#include "zqSingleInstance.h"
#include "zqTools.h"
#include "zqUpdateChecker.h"
#include "zqVisGroupApp.h"
#include "zqVisManager.h"
#include "zqVisSetup.h"
#include "zqVisualizationTask.h"

#include <QApplication>
#include <QFileDialog>
#include <QLineEdit>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTimer>

#include <unistd.h>

TEST_F(Window, StacksItsMessagesAndClearsThemTogether)
{
    const QStringList messages{"First", "Second", "Third", "Fourth"};
    for (const QString& message : messages)
        program->core->notificationManager()->showToast(message);
    for (const QString& message : messages)
        EXPECT_TRUE(find("text", message)) << message.toStdString();
    EXPECT_TRUE(QTest::qWaitFor([this] { return !find("text", QString("First")); }, 20000));
    EXPECT_FALSE(find("text", QString("Fourth")));
}

TEST_F(Window, StepsThroughThePagesListWithTheArrowKeys)
{
    click(find("text", QString("Test List")));
    QQuickItem* page = find("chosen", 1);
    ASSERT_TRUE(page);
    press(Qt::Key_Down);
    press(Qt::Key_Down);
    press(Qt::Key_Up);
    EXPECT_EQ(page->property("chosen").toInt(), 2);

    click(find("text", QString("delta")));
    EXPECT_EQ(page->property("chosen").toInt(), 3);
}

TEST_F(Window, AsksItsQuestionsInPopups)
{
    zqDialogs* dialogs = zqDialogs::instance();
    const auto answerWith = [this](const std::function<void()>& act) {
        QTimer::singleShot(700, window, act); // nobody reads faster
    };
    answerWith([&] {
        EXPECT_FALSE(dialogs->confirm("Title", "Sure?")) << "a pad that is pressed again asked a second time";
        clickText("Yes");
    });
    EXPECT_TRUE(dialogs->confirm("Title", "Sure?"));
    answerWith([this] { press(Qt::Key_Return); });
    EXPECT_FALSE(dialogs->confirm("Title", "Sure?"));

    answerWith([this] {
        EXPECT_TRUE(program->core->qmlContextObject()->get_disableKeyInput());
        for (const Qt::Key key : {Qt::Key_N, Qt::Key_E, Qt::Key_W, Qt::Key_Return})
            press(key);
    });
    EXPECT_EQ(dialogs->askText("Title", "Name", "old"), QString("new"));
    answerWith([this] { press(Qt::Key_Escape); });
    EXPECT_FALSE(dialogs->askText("Title", "Name", "old"));

    // From a click on a button of the same window, whose delivery waits for the answer.
    clickText("Import");
    clickText("Playlists");
    dialogs->warn("Title", "It happened");
    settle(400);
    EXPECT_TRUE(find("text", QString("It happened")));
    clickText("Ok");
    settle(400);
    EXPECT_FALSE(find("text", QString("It happened")));
    EXPECT_FALSE(program->core->qmlContextObject()->get_disableKeyInput());
}

static void startGame(const Window& test)
{
    test.clickText("Games");
    QTest::mouseDClick(test.window, Qt::LeftButton, {}, Window::place(test.awaitText("Absorb")));
    Window::settle();
    test.click(test.button("gameTab_togglePlay"));
}

TEST_F(Window, OffersAnUpdateNeitherInAShowNorInAMatch)
{
    const auto isAsked = [this] {
        emit program->core->updateChecker()->updateAvailable("9.9", {});
        settle(300);
        return program->core->qmlContextObject()->get_disableKeyInput();
    };
    lightLaser();
    EXPECT_FALSE(isAsked());
    click(button("global_toggleLaser"));

    startGame(*this);
    EXPECT_FALSE(isAsked());
    click(button("gameTab_togglePlay"));
    EXPECT_TRUE(isAsked());
    clickText("No");
    settle(300);
    click(button("global_back"));
}

TEST_F(Window, StepsWithAClickOnThePreviewWhereItEndsNothing)
{
    const QSignalSpy steps(program->core->autoPlayCtrl()->global(), &zqAutoPlay::nextTriggered);
    const auto stepsAfterClick = [&] {
        takeABreath();
        click(find("isTilted", false), 0.7);
        return steps.count();
    };
    clickText("Text");
    click(find("placeholderText", QString("Enter Text Here")));
    EXPECT_EQ(stepsAfterClick(), 0) << "it ended the typing";
    EXPECT_EQ(stepsAfterClick(), 1);
    startGame(*this);
    EXPECT_EQ(stepsAfterClick(), 1) << "a match gave way";
    click(button("gameTab_togglePlay"));
    click(button("global_back"));
    clickText("Draw");
    EXPECT_EQ(stepsAfterClick(), 1) << "autoplay doesn't visit this page";
    EXPECT_FALSE(button("global_next")->isEnabled());
}

TEST_F(Window, LetsNoStepTakeAFieldAwayFromWhoTypes)
{
    zqAutoPlay* autoPlay = program->core->autoPlayCtrl()->global();
    clickText("Text");
    autoPlay->playMode()->toggle();
    const auto clickField = [&](QQuickItem* field) {
        autoPlay->endTyping();
        click(field);
        EXPECT_FALSE(autoPlay->timer()->get_isRunning()) << "the next letters would be hotkeys";
    };
    clickField(find("placeholderText", QString("Enter Text Here")));
    press(Qt::Key_A);
    press(Qt::Key_Return);
    EXPECT_TRUE(autoPlay->timer()->get_isRunning()) << "the text is there, and the show stands still";
    clickField(find("stored", QString("a")));
    click(button("infoTextLayout_removeText0"));
    autoPlay->playMode()->reset();
}

TEST_F(Window, AsksForFilesInTheHomeFolder)
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("cat.svg");
    ASSERT_TRUE(QFile(path).open(QIODevice::WriteOnly));
    QStringList starts;
    // It closes every dialog that may appear, so that none waits for ever.
    QTimer user;
    QObject::connect(&user, &QTimer::timeout, [&] {
        for (QWidget* widget : QApplication::topLevelWidgets()) {
            auto* dialog = qobject_cast<QDialog*>(widget);
            if (!dialog || !dialog->isVisible())
                continue;
            if (auto* files = qobject_cast<QFileDialog*>(dialog)) {
                starts += files->directory().path();
                files->findChild<QLineEdit*>("fileNameEdit")->setText(path);
            }
            dialog->done(QDialog::Accepted);
        }
    });
    user.start(100);
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(zqDialogs::instance()->openFile("Test files", "*.svg"), path);
    EXPECT_EQ(starts, QStringList({QDir::homePath(), QDir::homePath()}));
}

TEST_F(Window, ShowsWhatWasImported)
{
    const QTemporaryDir folder;
    QFile drawing(folder.filePath("cat.svg"));
    ASSERT_TRUE(drawing.open(QIODevice::WriteOnly));
    drawing.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'><path stroke='red' d='M0 5H9'/></svg>");
    drawing.close();

    ScriptedDialogs dialogs;
    dialogs.files = QStringList(drawing.fileName());
    clickText("Import");
    clickText("Import any SVG or ILD file");
    ASSERT_TRUE(QTest::qWaitFor([] { return currentPage() == "playlistsApp"; }));
    zqVisGroup* imported = static_cast<zqVisGroupApp*>(program->core->currentApp())->get_visGroup();
    EXPECT_EQ(imported->manager()->currentVisualizeItem().name, "cat");
    const QList<QQuickItem*> tile = awaitText("cat")->childItems();
    EXPECT_TRUE(QTest::qWaitFor([&] {
        return std::any_of(tile.begin(), tile.end(), [](const QQuickItem* item) {
            return item->property("source").toString().contains("/cat.svg") && item->property("progress") == 1;
        });
    })) << "its picture";
    imported->clear();
    click(button("global_back"));
}

TEST_F(Window, LetsTheUserEndLongWork)
{
    zqDialogs::Busy busy("Importing", "a.svg");
    settle(300);
    EXPECT_FALSE(find("text", QString("Cancel"))) << "short work can't be ended";
    busy.showProgress("File 1 of 2", 0.5);
    EXPECT_FALSE(busy.isCancelled());
    clickText("Cancel");
    EXPECT_TRUE(busy.isCancelled());
}

TEST_F(Window, LetsThePageWaitWhileItIsClosed)
{
    startGame(*this);
    const QQuickItem* start = button("gameTab_togglePlay");
    ASSERT_TRUE(start);
    ASSERT_EQ(start->property("text"), "Pause Game");

    window->close();
    EXPECT_TRUE(QTest::qWaitFor([=] { return start->property("text") == "Resume Game"; }));
    emit program->core->singleInstance()->messageReceived("show");
    EXPECT_TRUE(program->core->currentApp()->get_isActive());
    EXPECT_EQ(start->property("text"), "Resume Game");

    zqPlayMode* autoplay = program->core->autoPlayCtrl()->playMode();
    autoplay->enableAutoplay();
    window->close();
    EXPECT_FALSE(program->core->currentApp()->get_isActive());
    EXPECT_FALSE(autoplay->get_isPlaying()) << "the next page would be heard";
    emit program->core->singleInstance()->messageReceived("show");
    click(button("global_back"));

    clickText("Burn");
    window->close();
    EXPECT_TRUE(program->core->currentApp()->get_isActive()) << "a burn would lose its place";
    emit program->core->singleInstance()->messageReceived("show");
}

TEST_F(Window, EndsTheProgramWhenItIsClosedForANewStart)
{
    ScriptedDialogs dialogs;
    QObject::disconnect(program->engine.get(), &QQmlEngine::quit, qApp, nullptr); // the other tests go on
    const QSignalSpy ends(program->engine.get(), &QQmlEngine::quit);
    zqSetup* setup = program->core->setup();
    setup->setBurnPages(false);
    window->close();
    settle();
    EXPECT_EQ(ends.count(), 1);

    setup->setBurnPages(true);
    window->close();
    settle();
    EXPECT_EQ(ends.count(), 1);
    EXPECT_FALSE(window->isVisible());
}

TEST_F(Window, OpensAPageByDoubleClickAndTakesTheNextClickAfterIt)
{
    startGame(*this);
    click(button("global_back"));
    clickText("Arena");
    click(awaitText("Absorb"), 0.1); // beside the place where a third click is ignored
    EXPECT_EQ(program->core->currentApp()->get_contentTitle(), "Absorb");
}

TEST_F(Window, NamesTheSoundThatTheShowFollows)
{
    clickText("Images");
    zqAudioDecoder* decoder = program->core->core()->audioDecoder();
    zqVisualizationTask* task = program->core->core()->task();
    decoder->start(zqTools::resourceDir() + "/music/harmonies/01 First Light.wav", 0);
    settle();
    EXPECT_TRUE(find("isInputHeard", true)) << "autoplay keeps to the music of the evening";
    task->setSoundSource(zqVisualizationTask::MusicFile);
    EXPECT_TRUE(find("isInputHeard", false));
    task->setSoundSource(zqVisualizationTask::LiveInput);
    EXPECT_TRUE(find("isInputHeard", true));
    decoder->stop();
}

TEST_F(Window, PutsNothingElseOnTheLaserWhileItBurns)
{
    ScriptedDialogs dialogs;
    zqTestPatternsSetup* patterns = program->core->setup()->testPatterns();
    click(button("global_settings"));
    patterns->set_currentTestVisualizer(1);
    clickText("Burn");
    lightLaser();
    clickText("Load Test Pattern");
    auto* burn = program->core->currentApp()->property("multiBurn").value<QObject*>();
    burn->setProperty("speedValue", 10); // for minutes
    click(button("burnMulti_start"));
    const auto isBurning = [] {
        return !program->core->currentApp()->get_leaveWarning().isEmpty();
    };
    ASSERT_TRUE(isBurning());

    click(button("global_settings"));
    clickText("Safety Zones");
    settle(300);
    EXPECT_TRUE(isBurning()) << "the pattern of the last visit ended it";
    for (const auto& [name, text] : {std::pair("title", "Pattern"), std::pair("text", "Preview")}) {
        const QQuickItem* control = find(name, QString(text));
        ASSERT_TRUE(control) << text;
        EXPECT_FALSE(control->isEnabled()) << text;
    }
    dialogs.yes = false;
    QMetaObject::invokeMethod(window, "quit");
    EXPECT_EQ(dialogs.titles, QStringList("End Ravelin?"));
    EXPECT_TRUE(isBurning());

    QMetaObject::invokeMethod(burn, "cancelBurn");
    EXPECT_FALSE(isBurning());
    EXPECT_FALSE(patterns->isShown()) << "light that nobody asked for";
    clickText("Image");
    click(button("global_settings"));
}

TEST_F(Window, KeepsANewPlaylistOutOfTheWayOfPagesWithoutTiles)
{
    ScriptedDialogs dialogs;
    clickText("Animations");
    click(button("visGroup_editPlaylist"));
    click(awaitText("Folding Cube"));
    const auto isBeside = [this] {
        return button("playlistEditor_remove") != nullptr;
    };
    EXPECT_TRUE(isBeside());
    for (const char* page : {"Draw", "Games"}) {
        clickText(page);
        EXPECT_FALSE(isBeside()) << page;
    }
    clickText("Dancers");
    EXPECT_TRUE(isBeside()) << "with all that was in it";
    const auto* page = qobject_cast<zqVisGroupApp*>(program->core->currentApp());
    const auto isShown = [](const zqVisManager* manager) {
        return zqCore::instance()->task()->getBaseVisualizer()
            == manager->visualizers().value(manager->currentId()).visualizer.get();
    };
    EXPECT_TRUE(isShown(page->get_visGroup()->manager())) << "a page that opens has the laser";
    clickText("Cancel");
    EXPECT_EQ(dialogs.titles, QStringList("Unsaved changes"));
}

TEST_F(Window, TakesNeighboursOutOfANewPlaylist)
{
    ScriptedDialogs dialogs;
    clickText("Dancers");
    click(button("visGroup_editPlaylist"));
    auto* page = qobject_cast<zqVisGroupApp*>(program->core->currentApp())->get_visGroup();
    for (int row = 0; row < 5; ++row)
        QMetaObject::invokeMethod(
            window, "addToNewPlaylist", Q_ARG(QVariant, QVariant::fromValue<QObject*>(page)), Q_ARG(QVariant, row));
    const QQuickItem* editor = button("playlistEditor_remove")->parentItem()->parentItem();
    const auto* draft = qobject_cast<zqVisGroup*>(editor->property("draft").value<QObject*>());
    QStringList left = draft->manager()->ids();
    ASSERT_EQ(left.size(), 5);
    draft->manager()->setCurrentVisualizerIndex(2);
    for (const int row : {2, 2, 2, 1, 0}) {
        press(Qt::Key_Delete);
        left.removeAt(row);
        EXPECT_EQ(draft->manager()->ids(), left);
    }
    clickText("Cancel");
}

TEST_F(Window, ChangesACountdownThatRunsOnlyWithTheEnterKey)
{
    clickText("Clock");
    zqAbstractApp* page = program->core->currentApp();
    page->setProperty("currentType", 1);
    auto* countdown = page->property("chronograph").value<QObject*>();
    countdown->setProperty("secTextValue", "3600");
    QQuickItem* start = button("chronographPage_toggle");
    click(start);
    QQuickItem* field = find("placeholderText", QString("Enter Time in seconds"));
    const auto type = [&](Qt::Key key, Qt::Key last) {
        click(field);
        press(key);
        last ? press(last) : click(field, 1.03); // beside it
        return countdown->property("secTextValue").toString() + ' ' + field->property("text").toString();
    };
    for (const auto& [key, last] : {std::pair(Qt::Key_K, Qt::Key()), {Qt::Key_5, Qt::Key()},
             {Qt::Key_5, Qt::Key_Escape}, {Qt::Key_K, Qt::Key_Return}})
        EXPECT_EQ(type(key, last), "3600 3600") << key << ' ' << last;
    EXPECT_EQ(type(Qt::Key_5, Qt::Key_Return), "36005 36005");

    click(start); // a pause
    EXPECT_EQ(type(Qt::Key_K, Qt::Key()), "36005 36005");
    EXPECT_EQ(type(Qt::Key_5, Qt::Key_Escape), "36005 36005");
    EXPECT_EQ(type(Qt::Key_5, Qt::Key()), "36005 360055");
    click(start);
    EXPECT_EQ(countdown->property("secTextValue").toString(), "360055") << "\"Resume\" goes on with the new time";
    click(button("chronographPage_reset"));
    page->setProperty("currentType", 0);
}

TEST_F(Window, LeavesAStrokeUndoneWhenTheHandMovesOn)
{
    clickText("Draw");
    const QObject* canvas = program->core->currentApp()->property("canvas").value<QObject*>();
    const QPoint middle = place(awaitText("Draw here with the mouse, or with the arrow keys and the space bar."));
    const auto draw = [&](bool isUndone) {
        QTest::mousePress(window, Qt::LeftButton, {}, middle);
        QTest::mouseMove(window, middle + QPoint(40, 0));
        if (isUndone)
            press(Qt::Key_Z, Qt::ControlModifier);
        QTest::mouseMove(window, middle + QPoint(40, 40));
        QTest::mouseRelease(window, Qt::LeftButton, {}, middle + QPoint(40, 40));
        settle();
        return canvas->property("itemCount").toInt();
    };
    EXPECT_EQ(draw(true), 0);
    EXPECT_EQ(draw(false), 1);
    press(Qt::Key_Z, Qt::ControlModifier);
}

TEST_F(Window, LeavesAFigureItsEffectWhenANewPlaylistIsCancelled)
{
    clickText("Animations");
    click(awaitText("Folding Cube"));
    const zqVisGroup* group = qobject_cast<zqVisGroupApp*>(program->core->currentApp())->get_visGroup();
    zqVisSetup* figure = program->core->visSetup();
    figure->setVisualizer(group->get_groupId(), group->manager()->currentId());
    figure->setIsEffectAssigned(true);
    figure->setEffectIndex(3);
    click(awaitText("Folding Cube"));
    const QString effect = program->core->fxManager()->currentFxName();
    EXPECT_EQ(effect, figure->effects().at(3));

    click(button("visGroup_editPlaylist"));
    clickText("Cancel");
    EXPECT_EQ(program->core->fxManager()->currentFxName(), effect);
    figure->setIsEffectAssigned(false);
}

TEST_F(Window, HasAnIconOfEveryEffect)
{
    for (const zqFxGroup* group : program->core->fxManager()->groups()->items()) {
        EXPECT_FALSE(group->get_icon().isEmpty()) << group->get_title().toStdString();
        for (const zqFxItem* effect : group->effectsModel()->items())
            EXPECT_FALSE(effect->get_icon().isEmpty()) << effect->get_name().toStdString();
    }
}

TEST_F(Window, LeavesATabLitThatIsClickedAgain)
{
    clickText("Visualizers");
    QQuickItem* tab = awaitText("Random Effects");
    const QVariant unlit = tab->property("foreground");
    for (int clicks = 0; clicks < 3; ++clicks) {
        click(tab);
        EXPECT_NE(tab->property("foreground"), unlit) << clicks;
    }
}

TEST_F(Window, PutsAnEffectTogetherByDragging)
{
    ScriptedDialogs dialogs;
    dialogs.text = "My Beams";
    clickText("Visualizers");
    clickText("Saved Effects");
    click(button("effects_new"));
    QQuickItem* parts = find("buttonId", QString("customEffect_remove"));
    const auto drag = [&](const char* effect) {
        QQuickItem* tile = awaitText(effect);
        ASSERT_TRUE(tile && parts);
        QTest::mousePress(window, Qt::LeftButton, {}, place(tile));
        QTest::mouseMove(window, place(tile) + QPoint(0, 60));
        QTest::mouseMove(window, place(parts));
        QTest::mouseRelease(window, Qt::LeftButton, {}, place(parts));
        settle();
    };
    drag("3D Column");
    drag("3D Cube A");
    EXPECT_TRUE(program->core->fxManager()->get_isBlocked());

    clickText("Visualizers");
    EXPECT_FALSE(button("customEffect_save"));
    dialogs.yes = false;
    dialogs.meanwhile = [this] {
        EXPECT_TRUE(button("customEffect_save")) << "the user can't see what would be lost";
    };
    QMetaObject::invokeMethod(window, "quit");
    EXPECT_FALSE(dialogs.meanwhile) << "nobody asked";
    dialogs.yes = true;
    settle();

    click(button("customEffect_save"));
    EXPECT_FALSE(program->core->fxManager()->get_isBlocked());
    EXPECT_EQ(
        zqCustomFxManager::instance()->findItem("My Beams").enabledFilters, QStringList({"3D Column", "3D Cube A"}));

    clickText("My Beams");
    EXPECT_EQ(program->core->fxManager()->currentFxName(), "My Beams");
    click(button("effects_remove"));
    EXPECT_FALSE(find("text", QString("My Beams")));
}

TEST_F(Window, TakesAPlaylistOutOfAutoplayWithARightClick)
{
    ScriptedDialogs dialogs;
    clickText("Playlists");
    dialogs.text = "Party";
    click(button("playlistsApp_createCustomGroup"));
    const auto* page = static_cast<zqVisGroupApp*>(program->core->currentApp());
    const zqVisGroup* party = page->visGroups()->byUid("Party");
    ASSERT_TRUE(party);
    click(awaitText("Party"), 0.5, 0.5, Qt::RightButton);
    EXPECT_FALSE(party->get_isAutoEnabled());
    click(awaitText("Party"), 0.5, 0.5, Qt::RightButton);
    EXPECT_TRUE(party->get_isAutoEnabled());

    clickText("Party");
    EXPECT_TRUE(page->autoPlayListener()->get_isActive()) << "a step would leave the empty list on show, and all dark";
    click(button("global_back"));
    click(button("playlistsApp_removeCurrentGroup"));
    EXPECT_FALSE(find("text", QString("Party")));
}

TEST_F(Window, SavesSeveralRandomEffectsAsOne)
{
    const zqFxManager* effects = program->core->fxManager();
    clickText("Visualizers");
    clickText("Random Effects");
    const QStringList running = effects->get_currentGroup()->get_appliedFxNames();
    EXPECT_EQ(running.size(), 2);
    click(button("effects_save"));
    clickText("Assign Hotkey");
    press(Qt::Key_Backspace);
    clickText("Cancel");
    EXPECT_TRUE(zqCustomFxManager::instance()->items().isEmpty());
    click(button("effects_save"));
    clickText("Assign Hotkey");
    press(Qt::Key_J);
    clickText("Ok");
    settle(300);
    EXPECT_EQ(zqCustomFxManager::instance()->findItem("Multi 1").enabledFilters, running);
    EXPECT_EQ(program->core->shortcutManager()->getShortcut("Multi 1", zqShortcutItem::EFFECT_TYPE), "j");
    EXPECT_EQ(effects->groups()->last()->effectsModel()->count(), 1);
    press(Qt::Key_J);
    EXPECT_EQ(effects->currentFxName(), "Multi 1");
    press(Qt::Key_Right);
    EXPECT_EQ(effects->currentFxName(), "");
}
