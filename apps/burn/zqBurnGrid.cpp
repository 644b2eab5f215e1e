#include "zqBurnGrid.h"

#include "zqClamp.h"
#include "zqImageHelper.h"
#include "zqVisionImageUtil.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>

static constexpr int PreviewSize = 256; ///< pixels
static constexpr int PatternSize = 13; ///< cells
static constexpr float PatternSlope = 1.33f; ///< leaves a quarter of the block black, and a quarter white
static constexpr int Half = 128;

void zqBurnGrid::loadPicture(const QImage& picture)
{
    m_picture = picture;
    m_isTestPattern = false;
    update();
}

void zqBurnGrid::loadTestPattern()
{
    m_picture = {};
    m_isTestPattern = true;
    update();
}

void zqBurnGrid::setParams(int columns, int rows, int dithering, bool isNegative)
{
    m_columns = std::clamp(columns, MinCells, MaxCells);
    m_rows = std::clamp(rows, MinCells, MaxCells);
    m_dithering = dithering;
    m_isNegative = isNegative;
    update();
}

void zqBurnGrid::update()
{
    m_cells = m_isTestPattern ? cellsOfTestPattern() : m_picture.isNull() ? Cells() : cellsOfPicture();
    dither();
}

zqBurnGrid::Cells zqBurnGrid::cellsOfPicture() const
{
    const cv::Scalar unburned = cv::Scalar::all(m_isNegative ? 0 : 255);
    const cv::Mat square
        = zqVisionImageUtil::img_letterboxExpandToSquare(zqImageHelper::matFromQImage(m_picture), unburned);
    // A cell is the mean of what it covers: thin lines would come and go with the density otherwise.
    const bool isShrinking = square.cols > m_columns && square.rows > m_rows;
    cv::Mat pixels;
    cv::resize(square, pixels, {m_columns, m_rows}, 0, 0, isShrinking ? cv::INTER_AREA : cv::INTER_LINEAR);

    Cells cells;
    cells.reserve(size_t(m_columns * m_rows));
    for (const cv::Vec3b& pixel : cv::Mat_<cv::Vec3b>(pixels)) {
        const auto [darkest, brightest] = std::minmax({pixel[0], pixel[1], pixel[2]});
        const int lightness = (darkest + brightest) / 2;
        cells.push_back(uint8_t(m_isNegative ? lightness : Full - lightness));
    }
    return cells;
}

zqBurnGrid::Cells zqBurnGrid::cellsOfTestPattern() const
{
    constexpr int Last = PatternSize - 1;
    const auto slope = [](int place) {
        return clamp01(PatternSlope * (1 - float(place) / Last));
    };
    const int left = (m_columns - PatternSize) / 2;
    const int top = (m_rows - PatternSize) / 2;
    Cells cells(size_t(m_columns * m_rows));
    for (int y = 0; y <= Last; ++y) {
        for (int x = 0; x <= Last; ++x) {
            const bool isFrame = x == 0 || x == Last || y == 0 || y == Last;
            const int value = int(std::min(slope(x), slope(y)) * Full);
            cells[size_t((top + y) * m_columns + left + x)] = uint8_t(isFrame ? Full
                    : m_isNegative                                            ? Full - value
                                                                              : value);
        }
    }
    return cells;
}

void zqBurnGrid::dither()
{
    if (m_dithering == Greyscale)
        return;
    if (m_dithering == Diffuse) {
        diffuse();
        return;
    }
    for (size_t i = 0; i < m_cells.size(); ++i) {
        const bool isOdd = (int(i) % m_columns + int(i) / m_columns) % 2 == 1;
        const int threshold = m_dithering != Checkerboard ? Half : isOdd ? Full / 3 + 1 : Full * 2 / 3 + 1;
        m_cells[i] = m_cells[i] >= threshold ? Full : 0;
    }
}

void zqBurnGrid::diffuse()
{
    std::vector<int> values(m_cells.begin(), m_cells.end());
    const auto handOn = [&](int x, int y, int error) {
        if (x >= 0 && x < m_columns && y < m_rows)
            values[size_t(y * m_columns + x)] += error;
    };
    for (int i = 0; i < int(values.size()); ++i) {
        const int value = values[size_t(i)];
        const int result = value < Half ? 0 : Full;
        const int error = value - result;
        const int x = i % m_columns;
        const int y = i / m_columns;
        handOn(x + 1, y, 7 * error / 16);
        handOn(x - 1, y + 1, 3 * error / 16);
        handOn(x, y + 1, 5 * error / 16);
        handOn(x + 1, y + 1, error / 16);
        m_cells[size_t(i)] = uint8_t(result);
    }
}

QImage zqBurnGrid::preview() const
{
    if (isEmpty())
        return {};
    QImage picture(m_columns, m_rows, QImage::Format_RGB32);
    for (int y = 0; y < m_rows; ++y) {
        for (int x = 0; x < m_columns; ++x) {
            const int shade = Full - at(x, y);
            picture.setPixel(x, y, qRgb(shade, shade, shade));
        }
    }
    return picture.scaled(PreviewSize, PreviewSize);
}
