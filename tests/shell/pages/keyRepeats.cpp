#include "zqKeyRepeats.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <gtest/gtest.h>

/// As X11 sends them and Qt hands them on: unmarked repeats, each a release and a press of the same time.
TEST(KeyRepeats, AreMarkedAndSwitchNothing)
{
    struct Window : QObject
    {
        bool event(QEvent* event) override
        {
            if (event->type() == QEvent::KeyPress)
                static_cast<QKeyEvent*>(event)->isAutoRepeat() ? ++repeats : ++presses;
            return true;
        }
        int presses = 0;
        int repeats = 0;
    } window;
    window.installEventFilter(new zqKeyRepeats(&window));
    const auto send = [&](QEvent::Type type, int key, ulong time, Qt::KeyboardModifiers modifiers = {}) {
        QKeyEvent event(type, key, modifiers);
        event.setTimestamp(time);
        event.ignore();
        QCoreApplication::sendEvent(&window, &event);
        return event.isAccepted();
    };

    send(QEvent::KeyPress, Qt::Key_L, 100);
    for (const ulong time : {700, 740, 780}) {
        send(QEvent::KeyRelease, Qt::Key_L, time);
        send(QEvent::KeyPress, Qt::Key_L, time);
    }
    EXPECT_EQ(window.presses, 1);
    EXPECT_EQ(window.repeats, 3);
    send(QEvent::KeyRelease, Qt::Key_L, 800);
    send(QEvent::KeyPress, Qt::Key_L, 850);
    EXPECT_EQ(window.presses, 2);

    // What is accepted triggers no shortcut.
    send(QEvent::ShortcutOverride, Qt::Key_Escape, 870);
    send(QEvent::KeyRelease, Qt::Key_Escape, 880);
    EXPECT_TRUE(send(QEvent::ShortcutOverride, Qt::Key_Escape, 880))
        << "has made dark, and leaves the full screen as it is";
    send(QEvent::ShortcutOverride, Qt::Key_Escape, 890, Qt::ShiftModifier);
    send(QEvent::KeyRelease, Qt::Key_Escape, 900);
    EXPECT_TRUE(send(QEvent::ShortcutOverride, Qt::Key_Escape, 900, Qt::ShiftModifier)) << "brings no light";
    EXPECT_FALSE(send(QEvent::ShortcutOverride, Qt::Key_Escape, 900)) << "still makes dark";
    EXPECT_FALSE(send(QEvent::ShortcutOverride, Qt::Key_Escape, 950, Qt::ShiftModifier)) << "a new press";
    send(QEvent::KeyRelease, Qt::Key_Delete, 960);
    EXPECT_TRUE(send(QEvent::ShortcutOverride, Qt::Key_Delete, 960)) << "takes out one, not all";
}
