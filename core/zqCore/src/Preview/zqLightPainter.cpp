#include "zqLightPainter.h"

#include "zqClamp.h"
#include "zqPointRate.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <utility>

namespace {

// Small pictures have thinner beams and finer cells of glow.
constexpr float UsualScale = 350; ///< pixels of a laser unit
constexpr float SmallScale = 200;

constexpr float BeamWidth = 0.9f; ///< pixels from the middle to 60 % of the light, at the usual scale
constexpr float ThinnestBeam = 0.6f;
constexpr float ThickestBeam = 1.1f;
constexpr int BeamReach = 3; ///< pixels that it is drawn across
constexpr float LongestPiece = 10;

// Brightness. A line drawn at the usual speed has light 1; slower ones are brighter, and a point at rest adds a dot.
constexpr float UsualStep = 0.025f; ///< laser units a point
constexpr float BrightestLine = 2;
constexpr float DotLight = 0.6f;
constexpr float ShortestTrack = 0.5f; ///< pixels; below that it is a dot

// The glow around the beam. Its cells hand on a part of their light.
constexpr float GlowLight = 1.8e-4f; ///< of a point, spread over a laser unit
constexpr float GlowWidth = 0.05f; ///< laser units from the middle to 60 % of the light
constexpr int GlowSteps = 128; ///< between two levels of the screen
constexpr float GlowSeconds = 0.07f;
constexpr float MostGlow = 0.4f; ///< where beams are dense: their lines must stand out from it

// Eyes and cameras turn strong light into white.
constexpr float Exposure = 1.5f;
constexpr float WhiteFrom = 0.7f;
constexpr float WhiteShare = 0.35f;

/// The light of one frame goes as that of the next one comes: a still picture is lit alike whenever it is painted.
constexpr float FadeSeconds = zqLightPainter::Seconds - 1 / 30.0f;

/// A function as a table over [0, Range].
template <int Size, int Range> class Table
{
public:
    template <typename Function> explicit Table(Function function)
    {
        for (int i = 0; i <= Size; i++)
            m_values[size_t(i)] = function(float(i) * Range / Size);
    }
    float operator()(float x) const { return m_values[size_t(std::min(x * Size / Range, float(Size)))]; }

private:
    std::array<float, Size + 1> m_values;
};

/// Light by the square of the distance from the middle of the beam, in widths of the beam.
const Table<1024, 32> profile([](float square) { return std::exp(-square / 2); });

/// Linear light to a byte of the screen.
const Table<4096, 8> tone([](float light) { return 255 * (1 - std::exp(-Exposure * light)); });

} // namespace

void zqLightPainter::setBackground(const QImage& background)
{
    m_background = background;
    if (background.width() != m_width || background.height() != m_height) {
        m_width = background.width();
        m_height = background.height();
        m_scale = float(std::min(m_width, m_height)) / 2;
        m_blockBits = m_scale < SmallScale ? 2 : 3;
        m_block = 1 << m_blockBits;
        m_columns = (m_width + m_block - 1) / m_block + 1;
        m_rows = (m_height + m_block - 1) / m_block + 1;
        const float width = std::clamp(BeamWidth * std::sqrt(m_scale / UsualScale), ThinnestBeam, ThickestBeam);
        m_sharpness = 1 / (width * width);
        const size_t cells = size_t(m_columns) * size_t(m_rows);
        m_beamBlock.assign(cells, 0);
        m_fresh.assign(cells, Light{});
        m_glow.assign(cells, Light{});
        m_shown.assign(cells, Words{});
        for (Picture& picture : m_pictures)
            picture.image = QImage(background.size(), QImage::Format_RGB32);
    }
    for (Picture& picture : m_pictures)
        picture.isOld.assign(size_t(m_columns) * size_t(m_rows), 1);
}

const QImage& zqLightPainter::paint(const zqVertexFrame& points, float age, float step)
{
    for (size_t i = 1; i < points.size(); i++) {
        const float pointAge = age + float(points.size() - 1 - i) / zqPointRate;
        const float share = std::min({1.0f, pointAge / FadeSeconds, (Seconds - pointAge) / FadeSeconds});
        if (share > 0 && !points[i].isBlank())
            drawPoint(points[i - 1], points[i], share);
    }
    spreadGlow(step);
    std::swap(m_pictures[0], m_pictures[1]);
    compose(m_pictures[0]);
    return m_pictures[0].image;
}

/// One point's share of time: the beam's way to it, or a dot when it came there dark or stood still.
void zqLightPainter::drawPoint(const zqVertex& from, const zqVertex& to, float share)
{
    const auto isInside = [](const zqVertex& point) {
        return std::abs(point.x()) <= 1 && std::abs(point.y()) <= 1;
    };
    if (!isInside(to))
        return;
    const zqVertex& start = from.isBlank() || !isInside(from) ? to : from;
    const float fromX = m_width / 2.0f + start.x() * m_scale;
    const float fromY = m_height / 2.0f - start.y() * m_scale;
    const float x = m_width / 2.0f + to.x() * m_scale;
    const float y = m_height / 2.0f - to.y() * m_scale;
    const Light light = Light{clamp01(to.r()), clamp01(to.g()), clamp01(to.b())} * share;

    const float length = std::hypot(x - fromX, y - fromY);
    if (length >= ShortestTrack) {
        const float density = std::min(std::sqrt(UsualStep * m_scale / length), BrightestLine);
        drawLine(fromX, fromY, x, y, light * density);
    } else {
        drawDot(x, y, light * DotLight);
    }
    drawGlow(fromX, fromY, x, y, light);
}

void zqLightPainter::addLight(int x, int y, const Light& light)
{
    uint32_t& block = m_beamBlock[cellAt(x >> m_blockBits, y >> m_blockBits)];
    if (block == 0)
        block = takeBeamBlock();
    m_beam[beamAt(block, x, y)] += light;
}

uint32_t zqLightPainter::takeBeamBlock()
{
    m_beamBlocks++;
    const size_t needed = size_t(m_beamBlocks) << (2 * m_blockBits);
    if (m_beam.size() < needed)
        m_beam.resize(needed);
    return m_beamBlocks;
}

/// Piece by piece. The ends of a piece are soft, so that lines that follow each other join without a gap or a bead.
void zqLightPainter::drawLine(float x1, float y1, float x2, float y2, const Light& light)
{
    const float length = std::hypot(x2 - x1, y2 - y1);
    const int pieces = int(std::ceil(length / LongestPiece));
    const float piece = length / float(pieces);
    const float alongX = (x2 - x1) / length;
    const float alongY = (y2 - y1) / length;
    for (int i = 0; i < pieces; i++)
        drawPiece(x1 + alongX * piece * float(i), y1 + alongY * piece * float(i), alongX, alongY, piece, light);
}

void zqLightPainter::drawPiece(float x, float y, float alongX, float alongY, float length, const Light& light)
{
    const float endX = x + alongX * length;
    const float endY = y + alongY * length;
    const int left = std::max(int(std::min(x, endX) - BeamReach), 0);
    const int right = std::min(int(std::max(x, endX) + BeamReach), m_width - 1);
    const int top = std::max(int(std::min(y, endY) - BeamReach), 0);
    const int bottom = std::min(int(std::max(y, endY) + BeamReach), m_height - 1);

    for (int row = top; row <= bottom; row++) {
        const float dx = float(left) + 0.5f - x;
        const float dy = float(row) + 0.5f - y;
        float along = dx * alongX + dy * alongY;
        float across = dx * alongY - dy * alongX;
        for (int column = left; column <= right; column++, along += alongX, across += alongY) {
            const float covered = clamp01(along + 0.5f) - clamp01(along - length + 0.5f);
            const float square = across * across;
            if (covered > 0 && square < BeamReach * BeamReach)
                addLight(column, row, light * (covered * profile(square * m_sharpness)));
        }
    }
}

void zqLightPainter::drawDot(float x, float y, const Light& light)
{
    const int left = std::max(int(x) - BeamReach, 0);
    const int right = std::min(int(x) + BeamReach, m_width - 1);
    const int bottom = std::min(int(y) + BeamReach, m_height - 1);
    for (int row = std::max(int(y) - BeamReach, 0); row <= bottom; row++) {
        for (int column = left; column <= right; column++) {
            const float dx = float(column) + 0.5f - x;
            const float dy = float(row) + 0.5f - y;
            const float square = dx * dx + dy * dy;
            if (square < BeamReach * BeamReach)
                addLight(column, row, light * profile(square * m_sharpness));
        }
    }
}

/// Gives the light to the glow's cells along the way.
void zqLightPainter::drawGlow(float x1, float y1, float x2, float y2, const Light& light)
{
    const int steps = 1 + int(std::max(std::abs(x2 - x1), std::abs(y2 - y1)) / m_block);
    for (int i = 0; i < steps; i++) {
        const float part = (float(i) + 0.5f) / float(steps);
        const float x = std::clamp((x1 + (x2 - x1) * part) / m_block, 0.0f, float(m_columns) - 1.001f);
        const float y = std::clamp((y1 + (y2 - y1) * part) / m_block, 0.0f, float(m_rows) - 1.001f);
        const float right = x - std::floor(x);
        const float below = y - std::floor(y);
        const Light share = light / float(steps);
        Light* cell = &m_fresh[cellAt(int(x), int(y))];
        cell[0] += share * ((1 - right) * (1 - below));
        cell[1] += share * (right * (1 - below));
        cell[m_columns] += share * ((1 - right) * below);
        cell[m_columns + 1] += share * (right * below);
    }
}

/// Lets the cells of a line hand on a part of their light, there and back: it falls off evenly on both sides.
/// `lines` of them run side by side.
static void spread(zqLightPainter::Light* cells, int count, int stride, int lines, float part)
{
    const auto handOn = [=](int from, int to) {
        for (int i = 0; i < lines; i++)
            cells[to * stride + i] = cells[to * stride + i] * (1 - part) + cells[from * stride + i] * part;
    };
    for (int i = 1; i < count; i++)
        handOn(i - 1, i);
    for (int i = count - 1; i > 0; i--)
        handOn(i, i - 1);
}

void zqLightPainter::spreadGlow(float step)
{
    // A part p handed on both ways widens the light by the variance 2p / (1 - p)^2, in cells; solved for p.
    static constexpr int Passes = 2; // one leaves a star, two are round
    const float cells = m_scale / float(m_block);
    const float variance = GlowWidth * GlowWidth * cells * cells / Passes;
    const float part = (variance + 1 - std::sqrt(2 * variance + 1)) / variance;
    for (int pass = 0; pass < Passes; pass++) {
        for (int row = 0; row < m_rows; row++)
            spread(&m_fresh[cellAt(0, row)], m_columns, 1, 1, part);
        spread(m_fresh.data(), m_rows, m_columns, m_columns, part);
    }

    const float kept = std::exp(-step / GlowSeconds);
    for (size_t i = 0; i < m_glow.size(); i++) {
        const Light fresh = std::exchange(m_fresh[i], Light{}) * (GlowLight * cells * cells);
        const Light old = m_glow[i] * kept;
        m_glow[i] = fresh > old ? fresh : old;
        // Small pictures have little dark between the lines that could bear a glow.
        const Light visible = m_glow[i] * std::min(m_scale / UsualScale, 1.0f);
        for (int channel = 0; channel < 3; channel++) {
            const float light = visible[2 - channel];
            m_shown[i][channel] = int16_t(tone(light / (1 + light / MostGlow)) * GlowSteps);
        }
    }
}

void zqLightPainter::compose(Picture& picture)
{
    auto* pixels = reinterpret_cast<QRgb*>(picture.image.bits());
    m_isGlowing = false;
    for (int row = 0; row < m_rows - 1; row++) {
        for (int column = 0; column < m_columns - 1; column++) {
            const size_t cell = cellAt(column, row);
            const Words* glow = &m_shown[cell];
            const Words corners = glow[0] | glow[1] | glow[m_columns] | glow[m_columns + 1];
            const bool isLit = m_beamBlock[cell] || (corners[0] | corners[1] | corners[2]) >= GlowSteps;
            if (isLit || picture.isOld[cell])
                composeGlow(column, row, pixels);
            if (const uint32_t block = std::exchange(m_beamBlock[cell], 0))
                composeBeam(column, row, block, pixels);
            picture.isOld[cell] = isLit;
            m_isGlowing = m_isGlowing || isLit;
        }
    }
    m_beamBlocks = 0;
}

/// Puts the glow of one block on the background.
void zqLightPainter::composeGlow(int column, int row, QRgb* picture) const
{
    const Words* top = &m_shown[cellAt(column, row)];
    const Words* bottom = top + m_columns;
    const Words down1 = (bottom[0] - top[0]) >> m_blockBits;
    const Words down2 = (bottom[1] - top[1]) >> m_blockBits;
    Words start = top[0] + down1 / 2;
    Words end = top[1] + down2 / 2;

    const int left = column * m_block;
    const int right = std::min(left + m_block, m_width);
    const auto* background = reinterpret_cast<const QRgb*>(m_background.constBits());
    for (int y = row * m_block; y < std::min((row + 1) * m_block, m_height); y++, start += down1, end += down2) {
        const Words step = (end - start) >> m_blockBits;
        Words glow = start + step / 2;
        for (int x = left; x < right; x++, glow += step) {
            const size_t pixel = pixelAt(x, y);
            Bytes behind;
            std::memcpy(&behind, &background[pixel], sizeof(behind));
            const Words light = __builtin_convertvector(behind, Words) + glow / GlowSteps;
            const Bytes sum = __builtin_convertvector(light > 255 ? Words{} + 255 : light, Bytes);
            std::memcpy(&picture[pixel], &sum, sizeof(sum));
        }
    }
}

/// Adds the sharp light of one block, and clears it for the next picture.
void zqLightPainter::composeBeam(int column, int row, uint32_t block, QRgb* picture)
{
    const int left = column * m_block;
    for (int y = row * m_block; y < std::min((row + 1) * m_block, m_height); y++) {
        for (int x = left; x < std::min(left + m_block, m_width); x++) {
            Light light = std::exchange(m_beam[beamAt(block, x, y)], Light{});
            const float strongest = std::max({light[0], light[1], light[2]});
            if (strongest == 0)
                continue;
            if (strongest > WhiteFrom)
                light += (strongest - WhiteFrom) * WhiteShare;
            const size_t pixel = pixelAt(x, y);
            const QRgb behind = picture[pixel];
            picture[pixel] = qRgb(std::min(qRed(behind) + int(tone(light[0])), 255),
                std::min(qGreen(behind) + int(tone(light[1])), 255),
                std::min(qBlue(behind) + int(tone(light[2])), 255));
        }
    }
}
