#pragma once

#include "Settings.h"
#include "WebStage.h"

/// Leads the program to a stage of its own while it lives. Tests that use it link `stage`.
struct StagedWeb : WebStage
{
    StagedWeb() { settings().setValue("web/stage", port()); }
    ~StagedWeb() override { settings().remove("web/stage"); }
};

/// For logins: tests of several people run on one machine.
inline quint16 freePort()
{
    QTcpServer server;
    server.listen(QHostAddress::LocalHost);
    return server.serverPort();
}
