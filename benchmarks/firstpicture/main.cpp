#include "SharedScreen.h"

#include <QElapsedTimer>
#include <QProcess>
#include <QThread>

#include <algorithm>
#include <cstdio>

static constexpr int Width = 900; ///< of the part of the screen that is watched
static constexpr int Height = 600;
static constexpr int LongestMs = 10000;

static bool isEmpty(const uint32_t* pixels)
{
    return std::all_of(pixels, pixels + Width * Height, [](uint32_t pixel) { return (pixel & 0xFFFFFF) == 0; });
}

int main(int argc, char** argv)
{
    const auto screen = SharedScreen::open();
    const uint32_t* pixels = screen ? screen->read(0, 0, Width, Height) : nullptr;
    if (argc != 2 || !pixels || !isEmpty(pixels)) {
        std::fprintf(stderr, "usage, on an empty screen: %s PROGRAM\n", argv[0]);
        return 1;
    }
    QProcess program;
    program.setStandardOutputFile(QProcess::nullDevice());
    program.setStandardErrorFile(QProcess::nullDevice());
    QElapsedTimer clock;
    clock.start();
    program.start(argv[1], QStringList());
    while (isEmpty(screen->read(0, 0, Width, Height)) && clock.elapsed() < LongestMs)
        QThread::msleep(1);
    std::printf("%lld\n", clock.elapsed());
    program.terminate();
    program.waitForFinished();
    return 0;
}
