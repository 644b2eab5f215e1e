#include "zqSessionPing.h"

#include <QDir>

#include <array>

/// Wayland's `sync` of object 1, the display: object 2 shall tell that all before it is done.
static constexpr std::array<quint32, 3> Question{1, sizeof(Question) << 16, 2};
/// Object 2 is done, and its number is free for the next question.
static constexpr qint64 AnswerBytes = 24;

zqSessionPing::zqSessionPing()
{
    QObject::connect(&m_session, &QLocalSocket::connected, &m_session, [this] { ask(); });
    // Where Wayland's own library looks. On any other system nobody is there: without a folder, the name alone would be
    // sought where the program was started, and anybody may put something there.
    const QDir folder(qEnvironmentVariable("XDG_RUNTIME_DIR"));
    const QString session = folder.filePath(qEnvironmentVariable("WAYLAND_DISPLAY", "wayland-0"));
    if (QDir::isAbsolutePath(session))
        m_session.connectToServer(session);
}

void zqSessionPing::ask()
{
    (void)m_session.write(reinterpret_cast<const char*>(Question.data()), sizeof(Question));
    m_session.flush(); // a busy main thread would send it a turn later, and read the answer another turn later
}

bool zqSessionPing::isAnswered()
{
    if (m_session.state() != QLocalSocket::ConnectedState)
        return true;
    m_session.waitForReadyRead(0);
    if (m_session.bytesAvailable() < AnswerBytes)
        return false;
    m_session.readAll();
    ask();
    return true;
}
