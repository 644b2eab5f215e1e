#include "framekit.h"
#include "palette.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>

namespace framekit {
namespace {

constexpr char Magic[] = "ILDA";
constexpr size_t MagicSize = 4;
constexpr size_t HeaderSize = 32;
constexpr size_t MaxRecords = 65535;
constexpr float CoordinateScale = 32767;
constexpr uint8_t LastPoint = 0x80;
constexpr uint8_t Blanked = 0x40;

enum Format
{
    Indexed3d = 0,
    Indexed2d = 1,
    PaletteSection = 2,
    TrueColour3d = 4,
    TrueColour2d = 5
};

/// Bytes of one record, 0 for an unknown format.
size_t recordSize(int format)
{
    switch (format) {
    case Indexed3d:
        return 8;
    case Indexed2d:
        return 6;
    case PaletteSection:
        return 3;
    case TrueColour3d:
        return 10;
    case TrueColour2d:
        return 8;
    default:
        return 0;
    }
}

uint16_t readU16(const uint8_t* p)
{
    return uint16_t(p[0] << 8 | p[1]);
}

float readCoordinate(const uint8_t* p)
{
    return std::max(-1.0f, int16_t(readU16(p)) / CoordinateScale);
}

std::string readName(const uint8_t* p)
{
    const auto* end = std::find(p, p + 8, uint8_t(0));
    return std::string(p, end);
}

struct Section
{
    int format;
    size_t records;
    int projector;
    const uint8_t* header;
    const uint8_t* data;
};

Section readHeader(const uint8_t* p)
{
    return {p[7], readU16(p + 24), p[30], p, p + HeaderSize};
}

Palette readPalette(const Section& section)
{
    Palette palette(section.records);
    const uint8_t* p = section.data;
    for (uint32_t& color : palette) {
        color = uint32_t(p[0] << 16 | p[1] << 8 | p[2]);
        p += 3;
    }
    return palette;
}

Point readPoint(const uint8_t* p, int format, const Palette& palette)
{
    Point point;
    point.x = readCoordinate(p);
    point.y = readCoordinate(p + 2);
    p += format == Indexed3d || format == TrueColour3d ? 6 : 4;

    const uint8_t status = *p++;
    point.intensity = status & Blanked ? 0 : 255;
    if (format == TrueColour3d || format == TrueColour2d) {
        point.blue = p[0];
        point.green = p[1];
        point.red = p[2];
        return point;
    }
    const uint32_t color = *p < palette.size() ? palette[*p] : 0xFFFFFF;
    point.red = uint8_t(color >> 16);
    point.green = uint8_t(color >> 8);
    point.blue = uint8_t(color);
    return point;
}

Frame readPoints(const Section& section, const Palette& palette)
{
    Frame frame;
    frame.name = readName(section.header + 8);
    frame.company = readName(section.header + 16);
    frame.points.reserve(section.records);
    const size_t size = recordSize(section.format);
    for (size_t i = 0; i < section.records; ++i)
        frame.points.push_back(readPoint(section.data + i * size, section.format, palette));
    return frame;
}

void writeU16(std::vector<uint8_t>& out, size_t value)
{
    out.push_back(uint8_t(value >> 8));
    out.push_back(uint8_t(value));
}

void writeCoordinate(std::vector<uint8_t>& out, float value)
{
    const float limited = value >= -1 ? std::min(value, 1.0f) : -1;
    writeU16(out, size_t(uint16_t(int16_t(std::lround(limited * CoordinateScale)))));
}

void writeName(std::vector<uint8_t>& out, std::string name)
{
    name.resize(8);
    out.insert(out.end(), name.begin(), name.end());
}

void writeHeader(std::vector<uint8_t>& out, const Frame& frame, size_t records, size_t number, size_t total)
{
    out.insert(out.end(), Magic, Magic + MagicSize);
    out.insert(out.end(), {0, 0, 0, TrueColour2d});
    writeName(out, frame.name);
    writeName(out, frame.company);
    writeU16(out, records);
    writeU16(out, std::min(number, MaxRecords));
    writeU16(out, std::min(total, MaxRecords));
    out.insert(out.end(), {0, 0});
}

void writePoint(std::vector<uint8_t>& out, const Point& point, bool isLast)
{
    writeCoordinate(out, point.x);
    writeCoordinate(out, point.y);
    out.push_back(uint8_t((isLast ? LastPoint : 0) | (point.isBlank() ? Blanked : 0)));
    out.insert(out.end(), {point.blue, point.green, point.red});
}
} // namespace

bool ILDA::fail(Error error)
{
    if (m_error == NoError)
        m_error = error;
    return false;
}

void ILDA::close()
{
    m_projectors.clear();
    m_palettes.clear();
    m_file.clear();
    m_error = NoError;
}

bool ILDA::open(const std::string& path)
{
    close();
    std::ifstream file(path, std::ios::binary);
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    std::vector<char> bytes(error ? 0 : size);
    if (error || !file.read(bytes.data(), std::streamsize(size)))
        return fail(CantOpen);
    const bool isOpen = open(bytes.data(), bytes.size());
    m_file = std::move(bytes);
    return isOpen;
}

bool ILDA::open(const void* bytes, size_t size)
{
    close();
    const auto* p = static_cast<const uint8_t*>(bytes);
    const uint8_t* end = p + size;
    if (size < HeaderSize || std::memcmp(p, Magic, MagicSize) != 0)
        return fail(NotIlda);

    m_palettes = {defaultPalette()};
    while (p != end) {
        if (size_t(end - p) < HeaderSize || std::memcmp(p, Magic, MagicSize) != 0) {
            // Damaged: go on with the next section that shows its sign.
            fail(Truncated);
            p = std::search(p + 1, end, Magic, Magic + MagicSize);
            continue;
        }
        const Section section = readHeader(p);
        const size_t recordBytes = recordSize(section.format);
        if (recordBytes == 0 || section.records * recordBytes > size_t(end - section.data)) {
            fail(recordBytes == 0 ? UnknownFormat : Truncated);
            p = std::search(p + MagicSize, end, Magic, Magic + MagicSize);
            continue;
        }
        if (section.records == 0) {
            // The end mark. Joined files go on behind it, anything else there is padding.
            if (size_t(end - section.data) < HeaderSize || std::memcmp(section.data, Magic, MagicSize) != 0)
                break;
        } else if (section.format == PaletteSection) {
            m_palettes.push_back(readPalette(section));
        } else {
            if (size_t(section.projector) >= m_projectors.size())
                m_projectors.resize(size_t(section.projector) + 1);
            m_projectors[size_t(section.projector)].push_back({p, m_palettes.size() - 1});
        }
        p = section.data + section.records * recordBytes;
    }
    return true;
}

int ILDA::frameCount(int projector) const
{
    return projector >= 0 && projector < projectorCount() ? int(m_projectors[size_t(projector)].size()) : 0;
}

bool ILDA::readFrame(int projector, int index, Frame& frame)
{
    if (index < 0 || index >= frameCount(projector))
        return fail(BadIndex);
    const Place& place = m_projectors[size_t(projector)][size_t(index)];
    frame = readPoints(readHeader(place.section), m_palettes[place.palette]);
    return true;
}

std::vector<Frame> ILDA::readFrames(int projector)
{
    std::vector<Frame> frames(size_t(frameCount(projector)));
    for (size_t i = 0; i < frames.size(); ++i)
        readFrame(projector, int(i), frames[i]);
    return frames;
}

std::string ILDA::errorText() const
{
    switch (m_error) {
    case NoError:
        return "no error";
    case CantOpen:
        return "the file can't be opened";
    case NotIlda:
        return "this is not an ILDA file";
    case Truncated:
        return "the file is damaged or cut off";
    case UnknownFormat:
        return "a section has an unknown format";
    case BadIndex:
        return "there is no such frame";
    case CantWrite:
        return "the file can't be written";
    }
    return {};
}

std::vector<uint8_t> ILDA::write(const std::vector<Frame>& frames)
{
    std::vector<uint8_t> out;
    for (size_t i = 0; i < frames.size(); ++i) {
        // No records would mark the end of the file, so an empty frame holds one dark point.
        static const std::vector<Point> darkness(1);
        const std::vector<Point>& points = frames[i].points.empty() ? darkness : frames[i].points;
        if (points.size() > MaxRecords)
            return {};
        writeHeader(out, frames[i], points.size(), i, frames.size());
        for (size_t k = 0; k < points.size(); ++k)
            writePoint(out, points[k], k + 1 == points.size());
    }
    writeHeader(out, {}, 0, frames.size(), frames.size());
    return out;
}

bool ILDA::write(const std::string& path, const std::vector<Frame>& frames)
{
    const std::vector<uint8_t> bytes = write(frames);
    if (bytes.empty())
        return false;
    std::ofstream file(path, std::ios::binary | std::ios::trunc);
    file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    return bool(file.flush());
}
} // namespace framekit
