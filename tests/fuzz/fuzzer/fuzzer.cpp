#include "readers.h"

#include <QGuiApplication>

extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
    static QGuiApplication app(*argc, *argv);
    return 0;
}

/// The build chooses which reader a fuzzer calls.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    readers::READER(QByteArray(reinterpret_cast<const char*>(data), int(size)));
    return 0;
}
