#pragma once

#include "zqAppManager.h"

#include <QApplication>

class QQmlApplicationEngine;
class zqAppCore;

/// The program from its start to its end.
class zqApplication : public QApplication
{
    Q_OBJECT
public:
    /// Before the application object exists.
    static void preinit(const zqPageTable& pages);

    zqApplication(int& argc, char** argv);

    /// Runs the program with these pages and returns its exit code. A second start only shows the first one's window.
    int run(const zqPageTable& pages);

    /// With what is still being built for it. The engine would leave that to its very end, and Qt then writes into
    /// memory that others have got meanwhile.
    static void deleteWindow(const QQmlApplicationEngine& engine);

private:
    int runCore(zqAppCore* core, const zqPageTable& pages);
    void launchMainApp(zqAppCore* core, const zqPageTable& pages);
    void quitOnSignals();
    static void beginEnd();
};
