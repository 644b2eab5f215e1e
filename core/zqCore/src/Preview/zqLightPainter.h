#pragma once

#include "zqVertexFrame.h"

#include <QImage>

#include <array>
#include <cstdint>
#include <vector>

/// Paints beam points as light: additive lines between lit neighbours, dots where the beam dwells, a soft glow that
/// outlasts them. Works in memory, so that it looks the same with every kind of graphics.
class zqLightPainter
{
public:
    static constexpr float Seconds = 0.04f; ///< how much of the beam's past is drawn

    /// What lies behind the light; gives the size too. RGB32.
    void setBackground(const QImage& background);
    /// The points, oldest first, the last one `age` seconds old; `step` seconds after the picture before. Every other
    /// picture shares its memory: whoever keeps one longer makes the painter take more.
    const QImage& paint(const zqVertexFrame& points, float age, float step);
    /// False once the last light has faded.
    bool isGlowing() const { return m_isGlowing; }

    /// Linear red, green and blue, the fourth is spare; 1 is a bright beam and there is no upper limit.
    using Light = float __attribute__((vector_size(16)));

private:
    /// Blue, green and red as in a pixel, in steps far finer than the screen's; and the pixel itself.
    using Words = int16_t __attribute__((vector_size(8)));
    using Bytes = uint8_t __attribute__((vector_size(4)));

    struct Picture
    {
        QImage image;
        std::vector<uint8_t> isOld; ///< blocks with light of its last time, or from before the background
    };

    size_t pixelAt(int x, int y) const { return size_t(y) * size_t(m_width) + size_t(x); }
    size_t cellAt(int column, int row) const { return size_t(row) * size_t(m_columns) + size_t(column); }
    size_t beamAt(uint32_t block, int x, int y) const
    {
        const int inBlock = (y & (m_block - 1)) << m_blockBits | (x & (m_block - 1));
        return (size_t(block - 1) << (2 * m_blockBits)) + size_t(inBlock);
    }

    void drawPoint(const zqVertex& from, const zqVertex& to, float share);
    void drawLine(float x1, float y1, float x2, float y2, const Light& light);
    void drawPiece(float x, float y, float alongX, float alongY, float length, const Light& light);
    void drawDot(float x, float y, const Light& light);
    void drawGlow(float x1, float y1, float x2, float y2, const Light& light);
    void addLight(int x, int y, const Light& light);
    uint32_t takeBeamBlock();
    void spreadGlow(float step);
    void compose(Picture& picture);
    void composeGlow(int column, int row, QRgb* picture) const;
    void composeBeam(int column, int row, uint32_t block, QRgb* picture);

    QImage m_background;
    std::array<Picture, 2> m_pictures; ///< the latest one first: it is on show while the other is painted
    int m_width = 0;
    int m_height = 0;
    float m_scale = 0; ///< pixels of a laser unit
    float m_sharpness = 1; ///< of the beam, 1 / pixels squared
    int m_block = 0; ///< pixels along the side of a glow cell, a power of 2
    int m_blockBits = 0;

    std::vector<Light> m_beam; ///< sharp light of the pixels, only of blocks that it touches; dark between pictures
    std::vector<uint32_t> m_beamBlock; ///< for each block its number in there, from 1 on; 0 without sharp light
    uint32_t m_beamBlocks = 0; ///< taken so far
    int m_columns = 0; ///< of the glow, whose cells are the blocks' corners
    int m_rows = 0;
    std::vector<Light> m_fresh; ///< glow of the points
    std::vector<Light> m_glow; ///< what is shown of it, slow to fade
    std::vector<Words> m_shown; ///< the same for the screen
    bool m_isGlowing = false;
};
