#include "zqFramekitHelper.h"

#include "zqSimpleCrypt.h"

#include <QDebug>

#include <algorithm>
#include <functional>

namespace {

/// The frames of one projector, the first that has any.
class IldaFile
{
public:
    explicit IldaFile(const QString& path);

    int count() const { return m_ilda.frameCount(m_projector); }
    framekit::Frame frame(int index);
    std::vector<framekit::Frame> frames() { return m_ilda.readFrames(m_projector); }

private:
    QByteArray m_bytes;
    framekit::ILDA m_ilda;
    int m_projector = 0;
};

} // namespace

IldaFile::IldaFile(const QString& path)
{
    const QString file = zqSimpleCrypt::locate(path);
    if (file.isEmpty()) {
        qWarning() << "readIldaFile" << path << "doesn't exist";
        return;
    }
    m_bytes = zqSimpleCrypt::instance()->readFile(file);
    if (!m_ilda.open(m_bytes.constData(), size_t(m_bytes.size()))) {
        qWarning() << "Can't open ILDA file" << path;
        return;
    }
    if (m_ilda.projectorCount() == 0)
        qWarning() << "No projector info" << path;
    // Some programs count the projectors from 1.
    while (m_projector + 1 < m_ilda.projectorCount() && count() == 0)
        ++m_projector;
    if (m_ilda.errorCode() != framekit::ILDA::NoError)
        qWarning() << "Warning loading ILD file:" << path << m_ilda.errorCode() << count()
                   << m_ilda.errorText().c_str();
}

framekit::Frame IldaFile::frame(int index)
{
    framekit::Frame frame;
    m_ilda.readFrame(m_projector, index, frame);
    return frame;
}

std::vector<framekit::Frame> zqFramekitHelper::readIldaFile(const QString& path)
{
    return IldaFile(path).frames();
}

static bool isLit(const framekit::Frame& frame)
{
    return !std::all_of(frame.points.begin(), frame.points.end(), std::mem_fn(&framekit::Point::isBlank));
}

framekit::Frame zqFramekitHelper::readIldaPicture(const QString& path)
{
    IldaFile file(path);
    const int middle = file.count() / 2;
    for (int i = 0; i < file.count(); ++i) {
        const framekit::Frame frame = file.frame((middle + i) % file.count());
        if (isLit(frame))
            return frame;
    }
    return file.frame(middle);
}

static uint32_t packedColor(const framekit::Point& p)
{
    return p.isBlank() ? 0 : 0xFF000000u | uint32_t(p.red) << 16 | uint32_t(p.green) << 8 | p.blue;
}

std::vector<std::vector<OLPoint>> zqFramekitHelper::convertFramekitToOpenlase(std::vector<framekit::Frame> frames)
{
    std::vector<std::vector<OLPoint>> result;
    result.reserve(frames.size());
    // One after the other: it takes a millisecond, and help from other threads takes longer to come on a busy machine.
    for (framekit::Frame& frame : frames) {
        std::vector<OLPoint>& points = result.emplace_back();
        points.reserve(frame.points.size());
        for (const framekit::Point& p : frame.points)
            points.push_back({p.x, p.y, 0, packedColor(p)});
        frame = {}; // a long show would lie in memory twice
    }
    return result;
}
