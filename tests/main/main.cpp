#include "zqThreadRules.h"

#include <QApplication>
#include <QDir>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <gtest/gtest.h>

#include <cstdio>

/// Defined by programs that look at a desktop. They get a virtual one of that size, as in "800x600".
extern const char* const neededDesktop __attribute__((weak));

/// Runs this program on a screen of its own.
static int runOnDesktop(char** argv)
{
    qputenv("TEST_DESKTOP", "here");
    QStringList words{
        "-a", "-s", QString("-screen 0 %1x24").arg(neededDesktop), QFile::symLinkTarget("/proc/self/exe")};
    while (*++argv)
        words << *argv;
    return QProcess::execute("xvfb-run", words);
}

/// Tests run with an application object, whatever the desktop says, no projector until they plug one in, and a home of
/// their own that is gone afterwards. They fail where the rules of threads and locks are broken.
int main(int argc, char** argv)
{
    if (&neededDesktop && !qEnvironmentVariableIsSet("TEST_DESKTOP"))
        return runOnDesktop(argv);
    qputenv("QT_QPA_PLATFORM", &neededDesktop ? "xcb" : "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    if (!qEnvironmentVariableIsSet("QUARRIX_CONTROLLERS"))
        qputenv("QUARRIX_CONTROLLERS", "0");
    QTemporaryDir home;
    // Tests empty their folders: without a path, as on a full disk, that would be the current one.
    if (!QDir::setCurrent(home.path())) {
        std::fprintf(stderr, "The tests can't have a home: %s\n", qPrintable(home.errorString()));
        return 1;
    }
    qputenv("HOME", home.path().toUtf8());
    qputenv("XDG_DATA_HOME", (home.path() + "/data").toUtf8());
    qputenv("XDG_CONFIG_HOME", (home.path() + "/config").toUtf8());

    zqThreadRules::watch();
    testing::InitGoogleTest(&argc, argv);
    QApplication app(argc, argv);
    return RUN_ALL_TESTS();
}
