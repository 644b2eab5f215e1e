#include "SimpleCrypt.h"
#include "framekit.h"
#include "zqAnimationFile.h"
#include "zqSvgReader.h"

#include <QGuiApplication>

/// One function for each reader; the build chooses which one a fuzzer calls.
namespace readers {

void ilda(const QByteArray& bytes)
{
    framekit::ILDA file;
    file.open(bytes.constData(), size_t(bytes.size()));
    for (framekit::Frame& frame : file.takeFrames(0)) {
        framekit::optimize(frame, 2);
        framekit::interpolate(frame, 0.5f, 0.5f);
    }
}

void animation(const QByteArray& bytes)
{
    zqAnimationSequenceBezier animation;
    if (zqAnimationFile::read(bytes, animation) && !zqAnimationFile::read(zqAnimationFile::write(animation), animation))
        abort();
}

void cipher(const QByteArray& bytes)
{
    // The random input is the content behind the cipher as well: the checks themselves would stop it.
    const SimpleCrypt crypt(1);
    crypt.decrypt(bytes);
    QByteArray open = crypt.encrypt(bytes, 0);
    open[1] = SimpleCrypt::Compressed;
    crypt.decrypt(open);
}

void svg(const QByteArray& bytes)
{
    zqSvgReader::read(bytes);
}
} // namespace readers

extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
    static QGuiApplication app(*argc, *argv);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    readers::READER(QByteArray(reinterpret_cast<const char*>(data), int(size)));
    return 0;
}
