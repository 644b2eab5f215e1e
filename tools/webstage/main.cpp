#include "WebStage.h"

#include <QCoreApplication>

#include <cstdio>

/// webstage [port]
int main(int argc, char** argv)
{
    const QCoreApplication app(argc, argv);
    const int port = argc > 1 ? atoi(argv[1]) : 8899;
    const WebStage stage{quint16(port)};
    if (stage.port() == 0) {
        std::printf("Port %d is in use.\n", port);
        return 1;
    }
    std::printf("Plays the web services on port %d. Ravelin comes here with these lines in its config.ini:\n"
                "[web]\nstage=%d\nTo see it without them: http://127.0.0.1:%d/silent and so on.\n",
        port, port, port);
    std::fflush(stdout);
    return QCoreApplication::exec();
}
