#include "../../figures/support/Stage.h"
#include "../support/Warnings.h"
#include "games.h"
#include "zqAbstractGame.h"
#include "zqArcadeEngine.h"
#include "zqHeardTrack.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <QFile>
#include <QKeyEvent>
#include <gtest/gtest.h>

static constexpr double Minutes = 2;
static constexpr float LongestFrame = 1.0f / 20; ///< seconds; a longer one flickers

/// Somebody who can't play: keys, sticks, pauses, levels and resets at random.
class Fool
{
public:
    explicit Fool(zqAbstractGame* game)
        : m_game(game)
    {
    }

    /// What happens between two frames.
    void act()
    {
        using Action = std::function<void()>;
        struct Habit
        {
            int framesBetween;
            Action action;
        };
        static constexpr int Keys[] = {Qt::Key_Left, Qt::Key_Right, Qt::Key_Up, Qt::Key_Down, Qt::Key_Space,
            Qt::Key_Return, Qt::Key_Enter, Qt::Key_A, Qt::Key_B, Qt::Key_D, Qt::Key_R, Qt::Key_S, Qt::Key_W, Qt::Key_X,
            Qt::Key_Z, Qt::Key_3, Qt::Key_8, Qt::Key_F1, Qt::Key_F2};
        for (const Habit& habit : {
                 Habit{2,
                     [this] {
                         send(QEvent::KeyPress, pick(Keys));
                     }},
                 {2,
                     [this] {
                         send(QEvent::KeyRelease, pick(Keys));
                     }},
                 {30,
                     [this] {
                         m_game->moveX(randRange(-1, 1));
                     }},
                 {30,
                     [this] {
                         m_game->moveY(randRange(-1, 1));
                     }},
                 {300,
                     [this] {
                         m_game->pause();
                     }},
                 {10,
                     [this] {
                         m_game->play();
                     }},
                 {900,
                     [this] {
                         m_game->reset();
                     }},
                 {900,
                     [this] {
                         m_game->stepLevel(1);
                     }},
                 {900,
                     [this] {
                         m_game->set_isActive(false);
                     }},
             })
            if (zqRandomGenerator::instance()->generate(1, habit.framesBetween) == 1)
                habit.action();
        m_game->set_isActive(true);
    }

private:
    void send(QEvent::Type type, int key)
    {
        QKeyEvent event(type, key, Qt::NoModifier);
        m_game->eventFilter(m_game, &event);
    }

    zqAbstractGame* m_game;
};

/// A game on show, from its first match on.
struct Player
{
    Player(Stage& stage, zqGameMaker make)
        : stage(stage)
        , game(make(nullptr))
        , engine(qobject_cast<zqArcadeEngine*>(game->getVisualizer()))
    {
        game->set_isActive(true);
        while (!game->getVisualizer()->isReady())
            QThread::msleep(1);
        game->play();
    }
    ~Player()
    {
        game->set_isActive(false);
        stage.core->task()->setVisualizer(nullptr, 0);
    }
    Q_DISABLE_COPY_MOVE(Player)

    Stage& stage;
    const std::unique_ptr<zqAbstractGame> game;
    const zqArcadeEngine* engine; ///< null for a game in Lua
};

/// The page finds a game's picture by its title.
TEST(AllGames, HaveAPicture)
{
    for (const zqGameMaker make : ravelinGames()) {
        const QString title = std::unique_ptr<zqAbstractGame>(make(nullptr))->title();
        EXPECT_TRUE(QFile::exists(":/images/games/" + title + ".svg")) << title.toStdString();
    }
}

/// Nobody is hurt before he has found the keys; where nothing moves at him, play goes on at once. What the games in Lua
/// share of it, the test of one of them sees.
TEST(AllGames, CountDownAfterAPause)
{
    // In Polygon the player may turn while it counts down, Dovar Evero stands in its menu.
    const QStringList harmless{"Billiard", "Dedar Ereviz", "Dovar Evero", "Durazi-Zezu", "Polygon", "Vorud Eru"};
    const Warnings warnings;
    Stage stage;
    stage.hasSound = false;
    zqHeardTrack::playSilently([&stage] { return stage.seconds(); });
    for (const zqGameMaker make : ravelinGames()) {
        const Player player(stage, make);
        zqAbstractGame* game = player.game.get();
        stage.play(10);
        if (game->playingState() == ZqGameState::GameOver) {
            game->toggle();
            stage.play(1);
        }
        game->pause();
        stage.play(0.1);
        Warnings::take();
        game->play();
        for (int frame = 0; frame < 39; ++frame) {
            stage.nextFrame();
            EXPECT_EQ(player.engine && player.engine->isInPlay(), harmless.contains(game->title()))
                << game->title().toStdString() << " after " << frame << " frames";
        }
        stage.play(3);
        EXPECT_EQ(Warnings::take().join("\n").toStdString(), "") << game->title().toStdString();
    }
}

/// Of the same match: the light lies farther right where somebody held Right than where he held Left. Games in which
/// one turns, or the world moves instead, see to that in tests of their own.
TEST(AllGames, GoWhereTheKeyPoints)
{
    const QStringList titles{"Arena", "Castle", "Corvane Dungeon", "Daradaro A", "Daradaro B", "Daruz Ozadi",
        "Dozid Azoz", "Fifteen Coins", "Formation", "Rara Ridi-Zuza 2", "Redoraz Uvave", "Rezavedar", "Vezizazi Rodaze",
        "Zari", "Zariravov A", "Zariravov B", "Zeriv Edorozi A", "Zevozar A", "Zevozar B", "Zode Vavive", "Zovu Vudedu",
        "ZQ Force", "Zudid Ozo"};
    Stage stage;
    stage.hasSound = false;
    const auto lightAfter = [&](zqGameMaker make, Qt::Key key) {
        zqRandomGenerator::instance()->seed(1);
        const Player player(stage, make);
        if (!player.engine)
            stage.play(5);
        for (int frame = 0; frame < 600 && player.engine && !player.engine->isInPlay(); ++frame)
            stage.nextFrame();
        QKeyEvent press(QEvent::KeyPress, key, Qt::NoModifier);
        player.game->eventFilter(player.game.get(), &press);
        float sum = 0;
        int points = 0;
        for (int frame = 0; frame < 12; ++frame)
            for (const zqVertex& point : stage.nextFrame()) {
                sum += point.isBlank() ? 0 : point.x();
                points += !point.isBlank();
            }
        return sum / float(points);
    };
    int played = 0;
    for (const zqGameMaker make : ravelinGames()) {
        const QString title = std::unique_ptr<zqAbstractGame>(make(nullptr))->title();
        if (!titles.contains(title))
            continue;
        ++played;
        EXPECT_GT(lightAfter(make, Qt::Key_Right), lightAfter(make, Qt::Key_Left)) << title.toStdString();
    }
    EXPECT_EQ(played, titles.size());
}

/// All games, or those whose title holds the text in GAME.
TEST(AllGames, EndureTwoMinutesOfAnything)
{
    const Warnings warnings;
    Stage stage;
    stage.hasSound = false;
    zqHeardTrack::playSilently([&stage] { return stage.seconds(); });
    int played = 0;
    for (const zqGameMaker make : ravelinGames()) {
        const std::unique_ptr<zqAbstractGame> game(make(nullptr));
        if (!game->title().contains(qEnvironmentVariable("GAME"), Qt::CaseInsensitive))
            continue;
        ++played;
        zqRandomGenerator::instance()->seed(1);
        Fool fool(game.get());
        const double start = stage.seconds();
        float longest = 0;
        int longFrames = 0;
        while (stage.seconds() < start + Minutes * 60) {
            fool.act();
            for (const zqVertex& point : stage.nextFrame())
                ASSERT_TRUE(std::isfinite(point.x()) && std::isfinite(point.y())) << game->title().toStdString();
            const float seconds = stage.core->task()->renderer()->getLastFrameDeltaSeconds();
            longest = std::max(longest, seconds);
            longFrames += seconds > LongestFrame;
        }
        EXPECT_EQ(Warnings::take().join("\n").toStdString(), "") << game->title().toStdString();
        EXPECT_EQ(longFrames, 0) << game->title().toStdString() << " draws up to " << longest << " s a frame";
        game->set_isActive(false);
        stage.core->task()->setVisualizer(nullptr, 0);
    }
    EXPECT_GT(played, 0) << "No title holds " << qPrintable(qEnvironmentVariable("GAME"));
}
