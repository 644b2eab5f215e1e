#include "zqBurnGrid.h"

#include "zqClamp.h"
#include "zqImageHelper.h"
#include "zqVisionImageProcessor.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>

static constexpr int PreviewSize = 256; ///< pixels
static constexpr int PatternSize = 13; ///< cells
static constexpr float PatternSlope = 1.33f; ///< leaves a quarter of the block black, and a quarter white
static constexpr int Half = 128;

zqBurnGrid::zqBurnGrid(const Params& params)
    : m_columns(std::clamp(params.columns, MinCells, MaxCells))
    , m_rows(std::clamp(params.rows, MinCells, MaxCells))
    , m_cells(size_t(m_columns * m_rows))
{
}

zqBurnGrid zqBurnGrid::ofPicture(const QImage& picture, const Params& params)
{
    if (picture.isNull())
        return {};
    zqBurnGrid grid(params);
    const cv::Scalar unburned = cv::Scalar::all(params.isNegative ? 0 : 255);
    // Behind a transparent picture lies the material, which doesn't burn. The negative burns it around what is dark,
    // but a light picture by itself.
    const QImage onPaper
        = params.isNegative ? zqVisionImageProcessor::onContrast(picture) : zqImageHelper::onGround(picture, Qt::white);
    const cv::Mat square
        = zqVisionImageUtil::img_letterboxExpandToSquare(zqImageHelper::matFromQImage(onPaper), unburned);
    // A cell is the mean of what it covers: thin lines would come and go with the density otherwise.
    const bool isShrinking = square.cols > grid.m_columns && square.rows > grid.m_rows;
    cv::Mat pixels;
    cv::resize(square, pixels, {grid.m_columns, grid.m_rows}, 0, 0, isShrinking ? cv::INTER_AREA : cv::INTER_LINEAR);

    std::transform(pixels.begin<cv::Vec3b>(), pixels.end<cv::Vec3b>(), grid.m_cells.begin(), [&](const cv::Vec3b& p) {
        const auto [darkest, lightest] = std::minmax({p[0], p[1], p[2]});
        const int lightness = (darkest + lightest) / 2;
        return uint8_t(params.isNegative ? lightness : Full - lightness);
    });
    grid.dither(params.dithering);
    return grid;
}

zqBurnGrid zqBurnGrid::ofTestPattern(const Params& params)
{
    constexpr int Last = PatternSize - 1;
    const auto slope = [](int place) {
        return clamp01(PatternSlope * (1 - float(place) / Last));
    };
    zqBurnGrid grid(params);
    const int left = (grid.m_columns - PatternSize) / 2;
    const int top = (grid.m_rows - PatternSize) / 2;
    for (int y = 0; y <= Last; ++y) {
        for (int x = 0; x <= Last; ++x) {
            const bool isFrame = x == 0 || x == Last || y == 0 || y == Last;
            const int value = int(std::min(slope(x), slope(y)) * Full);
            grid.m_cells[size_t((top + y) * grid.m_columns + left + x)] = uint8_t(isFrame ? Full
                    : params.isNegative                                                   ? Full - value
                                                                                          : value);
        }
    }
    grid.dither(params.dithering);
    return grid;
}

zqBurnGrid zqBurnGrid::reduced(int maxColumns, int maxRows) const
{
    zqBurnGrid result = *this;
    result.m_columns = std::min(m_columns, maxColumns);
    result.m_rows = std::min(m_rows, maxRows);
    if (m_cells.empty() || (result.m_columns == m_columns && result.m_rows == m_rows))
        return result;
    cv::Mat cells;
    cv::resize(cv::Mat(m_cells).reshape(1, m_rows), cells, {result.m_columns, result.m_rows}, 0, 0, cv::INTER_AREA);
    result.m_cells.assign(cells.begin<uint8_t>(), cells.end<uint8_t>());
    return result;
}

void zqBurnGrid::dither(int dithering)
{
    if (dithering == Greyscale)
        return;
    if (dithering == Diffuse) {
        diffuse();
        return;
    }
    for (size_t i = 0; i < m_cells.size(); ++i) {
        const bool isOdd = (int(i) % m_columns + int(i) / m_columns) % 2 == 1;
        const int threshold = dithering != Checkerboard ? Half : isOdd ? Full / 3 + 1 : Full * 2 / 3 + 1;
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
    if (m_cells.empty())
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
