#include "Settings.h"
#include "TestShell.h"
#include "zqAbstractApp.h"
#include "zqHeldKeys.h"

#include <QKeyEvent>
#include <QSignalSpy>
#include <gtest/gtest.h>

namespace {
struct Instrument : zqAbstractApp
{
    Instrument()
        : zqAbstractApp("page", "Page", nullptr)
    {
    }
    bool handleKeyPress(QKeyEvent* event) override { return keys.press(event); }
    bool handleKeyRelease(QKeyEvent* event) override { return keys.release(event); }

    void send(QEvent::Type type, int key, bool isRepeated = false, ulong time = 0)
    {
        QKeyEvent event(type, key, Qt::NoModifier, {}, isRepeated);
        event.setTimestamp(time);
        eventFilter(this, &event);
    }

    zqHeldKeys keys{this};
};
} // namespace

TEST(HeldKeys, IgnoreTheRepeatsOfAKeyThatIsDown)
{
    const FreshSettings fresh;
    Instrument page;
    QSignalSpy pressed(&page.keys, &zqHeldKeys::pressed);
    QSignalSpy released(&page.keys, &zqHeldKeys::released);
    page.send(QEvent::KeyPress, Qt::Key_Up);
    for (int i = 0; i < 3; ++i) {
        page.send(QEvent::KeyRelease, Qt::Key_Up, true);
        page.send(QEvent::KeyPress, Qt::Key_Up, true);
    }
    page.send(QEvent::KeyPress, Qt::Key_Left);
    EXPECT_EQ(pressed.count(), 2);
    EXPECT_EQ(released.count(), 0);
    EXPECT_EQ(page.keys.direction(), QPoint(-1, 1));

    page.send(QEvent::KeyRelease, Qt::Key_Up);
    EXPECT_EQ(page.keys.direction(), QPoint(-1, 0));
    EXPECT_EQ(released.count(), 1);
}

TEST(HeldKeys, KnowARepeatByItsTime)
{
    const FreshSettings fresh;
    Instrument page;
    QSignalSpy pressed(&page.keys, &zqHeldKeys::pressed);
    QSignalSpy released(&page.keys, &zqHeldKeys::released);
    page.send(QEvent::KeyPress, Qt::Key_A, false, 100);
    page.send(QEvent::KeyRelease, Qt::Key_A, false, 700);
    page.send(QEvent::KeyPress, Qt::Key_A, false, 700);
    EXPECT_FALSE(released.wait(50));
    EXPECT_EQ(pressed.count(), 1);

    // A quick trill is none.
    page.send(QEvent::KeyRelease, Qt::Key_A, false, 800);
    page.send(QEvent::KeyPress, Qt::Key_A, false, 805);
    EXPECT_EQ(released.count(), 1);
    EXPECT_EQ(pressed.count(), 2);
    page.send(QEvent::KeyRelease, Qt::Key_A, false, 900);
    EXPECT_TRUE(released.wait());
    EXPECT_FALSE(page.keys.isHeld(Qt::Key_A));
}

TEST(HeldKeys, AreLetGoWithThePage)
{
    const FreshSettings fresh;
    Instrument page;
    page.set_isActive(true);
    page.send(QEvent::KeyPress, Qt::Key_A);
    QSignalSpy released(&page.keys, &zqHeldKeys::released);
    page.set_isActive(false);
    EXPECT_EQ(released.count(), 1);
    EXPECT_FALSE(page.keys.isHeld(Qt::Key_A));
    // It is still down.
    page.send(QEvent::KeyPress, Qt::Key_A, true);
    EXPECT_FALSE(page.keys.isHeld(Qt::Key_A));
}

TEST(HeldKeys, AreSilentOnTheNextPageUntilTheyArePressedAnew)
{
    struct Window : QObject
    {
        int presses = 0;
        bool event(QEvent* event) override
        {
            presses += event->type() == QEvent::KeyPress;
            return true;
        }
    } window;
    const auto send = [&window](QEvent::Type type, ulong time, bool isRepeated = false) {
        QKeyEvent event(type, Qt::Key_Right, Qt::NoModifier, {}, isRepeated);
        event.setTimestamp(time);
        QCoreApplication::sendEvent(&window, &event);
    };
    const FreshSettings fresh;
    Instrument page;
    page.set_isActive(true);
    page.send(QEvent::KeyPress, Qt::Key_Right, false, 100);
    page.set_isActive(false);
    send(QEvent::KeyRelease, 700, true);
    send(QEvent::KeyPress, 700, true);
    send(QEvent::KeyRelease, 740); // not each repeat is recognised as one
    send(QEvent::KeyPress, 740);
    EXPECT_EQ(window.presses, 0);
    send(QEvent::KeyRelease, 800);
    send(QEvent::KeyPress, 900);
    EXPECT_EQ(window.presses, 1);
}
