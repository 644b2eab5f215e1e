#include "zqAnimationFile.h"

#include <QDataStream>
#include <QIODevice>
#include <QtEndian>

#include <cmath>

namespace {

constexpr char Tag2[] = "ZQVA2";
constexpr char Tag4[] = "ZQVA4";
constexpr int TagSize = 5;
constexpr int CurveSize = 32;
constexpr int StopSize = 8;
constexpr int RangeSize = 8;
constexpr int CountSize = 4;

void prepare(QDataStream& stream)
{
    stream.setVersion(QDataStream::Qt_5_6);
    stream.setByteOrder(QDataStream::BigEndian);
    stream.setFloatingPointPrecision(QDataStream::SinglePrecision);
}

/// Reads a stream and remembers the first fault; afterwards everything reads as 0.
class Reader
{
public:
    Reader(const QByteArray& bytes, bool hasColors)
        : m_stream(bytes)
        , m_hasColors(hasColors)
    {
        prepare(m_stream);
        m_stream.skipRawData(TagSize);
    }

    bool isGood() const { return m_stream.status() == QDataStream::Ok; }

    template <typename T> T value()
    {
        T result = 0;
        m_stream >> result;
        if (!std::isfinite(double(result)))
            fail();
        return isGood() ? result : T(0);
    }

    /// A count of things that take at least so many bytes each.
    size_t count(int size)
    {
        const auto result = value<quint32>();
        if (qint64(result) * size > m_stream.device()->bytesAvailable())
            fail();
        return isGood() ? result : 0;
    }

    zqBezierPath path()
    {
        zqBezierPath path;
        path.setColor(0);
        if (m_hasColors) {
            path.setColor(value<quint32>());
            path.setGradient(gradient());
        }
        for (size_t left = count(CurveSize); left > 0 && isGood(); --left)
            path.add(curve());
        return path;
    }

private:
    void fail() { m_stream.setStatus(QDataStream::ReadCorruptData); }

    zqVec2 point()
    {
        const auto x = value<float>();
        return {x, value<float>()};
    }

    zqGradient gradient()
    {
        std::vector<zqGradient::Stop> stops(count(StopSize));
        if (stops.empty())
            return {};
        const zqVec2 start = point();
        const zqVec2 end = point();
        for (zqGradient::Stop& stop : stops) {
            stop.offset = value<float>();
            stop.color = value<quint32>();
        }
        return {start, end, std::move(stops)};
    }

    zqBezierCurve curve()
    {
        char bytes[CurveSize];
        if (m_stream.readRawData(bytes, CurveSize) != CurveSize)
            fail();
        float v[8];
        for (int i = 0; i < 8; ++i) {
            v[i] = qFromLittleEndian<float>(bytes + 4 * i);
            if (!std::isfinite(v[i]))
                fail();
        }
        return {{v[0], v[1]}, {v[2], v[3]}, {v[4], v[5]}, {v[6], v[7]}};
    }

    QDataStream m_stream;
    bool m_hasColors;
};

void writeGradient(QDataStream& stream, const zqGradient& gradient)
{
    stream << quint32(gradient.stops().size());
    if (!gradient.isValid())
        return;
    stream << gradient.start().x << gradient.start().y << gradient.end().x << gradient.end().y;
    for (const zqGradient::Stop& stop : gradient.stops())
        stream << stop.offset << quint32(stop.color);
}

void writeCurve(QDataStream& stream, const zqBezierCurve& curve)
{
    char bytes[CurveSize];
    char* to = bytes;
    for (const zqVec2& p : {curve.start(), curve.end(), curve.control1(), curve.control2()}) {
        qToLittleEndian(p.x, to);
        qToLittleEndian(p.y, to + 4);
        to += 8;
    }
    stream.writeRawData(bytes, CurveSize);
}
} // namespace

bool zqAnimationFile::read(const QByteArray& bytes, zqAnimationSequenceBezier& animation)
{
    const bool hasColors = bytes.startsWith(Tag4);
    if (!hasColors && !bytes.startsWith(Tag2))
        return false;

    Reader reader(bytes, hasColors);
    zqAnimationSequenceBezier result = animation;
    result.setRenderAlg(reader.value<qint32>());
    result.fps = reader.value<float>();
    result.bpm = reader.value<float>();
    std::vector<zqAnimationSequenceBezier::FrameRange> ranges(reader.count(RangeSize));
    for (auto& range : ranges) {
        range.first = reader.value<qint32>();
        range.last = reader.value<qint32>();
    }
    std::vector<zqAnimationSequenceBezier::Frame> frames(reader.count(CountSize));
    for (auto& frame : frames)
        for (size_t left = reader.count(CountSize); left > 0 && reader.isGood(); --left)
            frame.push_back(reader.path());
    if (!reader.isGood() || !(result.fps > 0) || !(result.bpm > 0))
        return false;

    result.setFrames(std::move(frames));
    result.setRanges(std::move(ranges));
    animation = std::move(result);
    return true;
}

QByteArray zqAnimationFile::write(const zqAnimationSequenceBezier& animation)
{
    QByteArray bytes;
    QDataStream stream(&bytes, QIODevice::WriteOnly);
    prepare(stream);
    stream.writeRawData(Tag4, TagSize);
    stream << qint32(animation.renderAlg()) << animation.fps << animation.bpm;
    stream << quint32(animation.ranges().size());
    for (const auto& range : animation.ranges())
        stream << qint32(range.first) << qint32(range.last);
    stream << quint32(animation.frames().size());
    for (const auto& frame : animation.frames()) {
        stream << quint32(frame.size());
        for (const zqBezierPath& path : frame) {
            stream << quint32(path.color());
            writeGradient(stream, path.gradient());
            stream << quint32(path.size());
            for (const zqBezierCurve& curve : path.data())
                writeCurve(stream, curve);
        }
    }
    return bytes;
}
