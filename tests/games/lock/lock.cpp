#include "../support/ScriptGame.h"
#include "zqLockVisualizer.h"

class LockGame : public ScriptGame<zqLockVisualizer>
{
protected:
    LockGame()
    {
        engine.togglePlay();
        stage.play(0.5);
    }

    void press(double seconds = 0)
    {
        engine.pressKey(Qt::Key_Space, true);
        stage.play(seconds);
        engine.pressKey(Qt::Key_Space, false);
        stage.play(0.1);
    }

    /// Turns the pointer to so many units beside the target and presses.
    void pick(int distance)
    {
        expect("game.pointer.offset = Vector(game.target.offset.x, game.target.offset.y):Rotate("
            + std::to_string(distance) + " / CHANNEL_RADIUS)");
        press();
    }
};

TEST_F(LockGame, NeedsAsManyHitsAsItsLevel)
{
    for (int level = 1; level <= 3; ++level) {
        expect("assert(game.level == " + std::to_string(level) + " and not game.is_over)");
        press();
        for (int hit = 1; hit <= level; ++hit) {
            expect("assert(not game.is_over)");
            pick(hit % 2 ? 20 : -20);
        }
        expect("assert(game.is_over)");
        stage.play(4.5);
    }
}

TEST_F(LockGame, ForgivesOneMissButNotTwo)
{
    press(0.5); // starts the pointer, and is no miss however long it lasts
    expect("assert(game.pointer.is_running and not game.has_missed)");
    pick(30);
    expect("assert(game.has_missed and not game.is_over)");
    pick(30);
    expect("assert(game.is_over and game.hits_left == 1)");
    stage.play(3);
    expect("assert(game.level == 1 and not game.is_over and not game.has_missed and not game.pointer.is_running)");
}

TEST_F(LockGame, TurnsThePointerInPlayOnly)
{
    press();
    expect("before = game.pointer.offset:GetAngle()");
    stage.play(1);
    expect(R"(
        angle = game.pointer.offset:GetAngle()
        assert(math.abs((before - angle) % (2 * math.pi) - 1.8) < 0.1, before - angle)
    )");
    engine.togglePlay();
    stage.play(1);
    expect("assert(game.pointer.offset:GetAngle() == angle)");
}

TEST_F(LockGame, TurnsBackToTheNextTargetAfterAHit)
{
    expect("game.hits_left = 9");
    press();
    for (const char* way : {"1", "-1", "1", "-1"}) {
        expect("before = game.target.offset:GetAngle()");
        pick(0);
        expect("way = " + std::string(way) + R"(
            local turn = (game.target.offset:GetAngle() - before) * way % (2 * math.pi)
            assert(game.pointer.direction == way and turn > 0.99 and turn < 3.15, turn)
        )");
    }
}

TEST_F(LockGame, HasItsSounds)
{
    expectSounds();
}
