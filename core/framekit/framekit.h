#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

/// Laser frames and the ILDA files that hold them.
namespace framekit {

struct Point
{
    float x = 0; ///< -1 to 1
    float y = 0;
    uint8_t red = 0;
    uint8_t green = 0;
    uint8_t blue = 0;
    uint8_t intensity = 0; ///< 0: the beam is off here

    bool isBlank() const { return intensity == 0 || (red | green | blue) == 0; }
};

struct Frame
{
    std::string name;
    std::string company;
    std::vector<Point> points;
};

/// An ILDA file or buffer, opened for reading. Formats 0, 1, 2, 4 and 5; a damaged file keeps its good frames.
/// Frames are decoded when they are read: those of a long show take more memory than the file.
class ILDA
{
public:
    enum Error
    {
        NoError = 0,
        CantOpen,
        NotIlda,
        Truncated,
        UnknownFormat,
        BadIndex,
        CantWrite
    };

    bool open(const std::string& path);
    /// The bytes have to stay until the frames are read.
    bool open(const void* bytes, size_t size);
    void close();

    int projectorCount() const { return int(m_projectors.size()); }
    int frameCount(int projector) const;
    bool readFrame(int projector, int index, Frame& frame);
    std::vector<Frame> readFrames(int projector);

    /// The first fault met; set as well when a damaged file was opened and its good frames were kept.
    Error errorCode() const { return m_error; }
    std::string errorText() const;

    /// Writes frames in format 5 (2D, true colour). Fails, without a file or bytes, if one has over 65,535 points.
    [[nodiscard]] static bool write(const std::string& path, const std::vector<Frame>& frames);
    static std::vector<uint8_t> write(const std::vector<Frame>& frames);

private:
    /// Where a frame lies, and the colours that its points choose from.
    struct Place
    {
        const uint8_t* section;
        size_t palette;
    };

    bool fail(Error error);

    std::vector<char> m_file; ///< of a path
    std::vector<std::vector<Place>> m_projectors;
    std::vector<std::vector<uint32_t>> m_palettes;
    Error m_error = NoError;
};

/// Scales about the origin, turns counter-clockwise, then moves.
void transform(Frame& frame, float scaleX, float scaleY, float radians, float moveX, float moveY);

/// Adds points so that no two neighbours lie further apart than `step`, with separate steps for lit and dark travel.
void interpolate(Frame& frame, float litStep, float darkStep);

/// Blanks what lies inside a polygon (or outside of it), cutting lines at its border.
void mask(Frame& frame, const std::vector<Point>& polygon, bool keepInside);

/// Orders the lit strokes, turning them round where that helps, so that the beam travels little in the dark.
/// Each stroke begins and ends with `dwell` dark points at its place.
void optimize(Frame& frame, int dwell);
} // namespace framekit
