#include "zqFramekitHelper.h"

#include "zqSimpleCrypt.h"

#include <QDebug>

std::vector<framekit::Frame> zqFramekitHelper::readIldaFile(const QString& path)
{
    const QString file = zqSimpleCrypt::locate(path);
    if (file.isEmpty()) {
        qWarning() << "readIldaFile" << path << "doesn't exist";
        return {};
    }
    const QByteArray bytes = zqSimpleCrypt::instance()->readFile(file);
    framekit::ILDA ilda;
    if (!ilda.open(bytes.constData(), size_t(bytes.size()))) {
        qWarning() << "Can't open ILDA file" << path;
        return {};
    }
    if (ilda.projectorCount() == 0)
        qWarning() << "No projector info" << path;
    // Some programs count the projectors from 1.
    int projector = 0;
    while (projector + 1 < ilda.projectorCount() && ilda.frameCount(projector) == 0)
        ++projector;
    std::vector<framekit::Frame> frames = ilda.takeFrames(projector);
    if (ilda.errorCode() != framekit::ILDA::NoError)
        qWarning() << "Warning loading ILD file:" << path << ilda.errorCode() << frames.size()
                   << ilda.errorText().c_str();
    return frames;
}

static uint32_t packedColor(const framekit::Point& p)
{
    return p.isBlank() ? 0 : 0xFF000000u | uint32_t(p.red) << 16 | uint32_t(p.green) << 8 | p.blue;
}

std::vector<std::vector<OLPoint>> zqFramekitHelper::convertFramekitToOpenlase(
    const std::vector<framekit::Frame>& frames)
{
    std::vector<std::vector<OLPoint>> result;
    result.reserve(frames.size());
    // One after the other: it takes a millisecond, and help from other threads takes longer to come on a busy machine.
    for (const framekit::Frame& frame : frames) {
        std::vector<OLPoint>& points = result.emplace_back();
        points.reserve(frame.points.size());
        for (const framekit::Point& p : frame.points)
            points.push_back({p.x, p.y, 0, packedColor(p)});
    }
    return result;
}
