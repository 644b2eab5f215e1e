#pragma once

#include <QLocalSocket>

/// Asks a Wayland session whether it still takes keys and clicks. Programs run on without noticing that it hangs, above
/// all those that reach it through its X server.
class zqSessionPing
{
public:
    zqSessionPing();

    /// Whether the last question was answered, and then asks the next one. Always true without such a session.
    bool isAnswered();

private:
    void ask();

    QLocalSocket m_session;
};
