#include "readers.h"

#include "SimpleCrypt.h"
#include "framekit.h"
#include "zqAnimationFile.h"
#include "zqSvgReader.h"

void readers::ilda(const QByteArray& bytes)
{
    framekit::ILDA file;
    file.open(bytes.constData(), size_t(bytes.size()));
    for (framekit::Frame& frame : file.readFrames(0)) {
        framekit::optimize(frame, 2);
        framekit::interpolate(frame, 0.5f, 0.5f);
    }
}

void readers::animation(const QByteArray& bytes)
{
    zqAnimationSequenceBezier animation;
    if (zqAnimationFile::read(bytes, animation) && !zqAnimationFile::read(zqAnimationFile::write(animation), animation))
        abort();
}

void readers::cipher(const QByteArray& bytes)
{
    // The random input is the content behind the cipher as well: the checks themselves would stop it.
    const SimpleCrypt crypt(1);
    crypt.decrypt(bytes);
    QByteArray open = crypt.encrypt(bytes, 0);
    open[1] = SimpleCrypt::Compressed;
    crypt.decrypt(open);
}

void readers::svg(const QByteArray& bytes)
{
    zqSvgReader::read(bytes);
}
