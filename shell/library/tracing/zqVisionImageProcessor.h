#pragma once

#include "zqVisionImageUtil.h"

#include <QImage>

/// Traces pictures into lines for the laser: it lowers the contrast that makes an edge until the picture yields enough,
/// then keeps the longest lines that the beam has time for. Whoever calls it waits, about 10 ms a picture, so call it
/// on a worker.
class zqVisionImageProcessor
{
public:
    using Curves = std::vector<std::vector<cv::Point2f>>; ///< laser coordinates, y up

    /// The lines of a picture fitted into a square of `refSize` pixels. Quality is in percent: more gives more lines in
    /// more detail.
    static Curves processImage(int refSize, const cv::Mat& image, int quality);
    static Curves processImageFile(int refSize, const QString& path, int quality = 100);
    /// For a beam that has time for every line, see `zqStrokeLines`: `sens`, 0.1 to 0.9, is how faint a line may be and
    /// how close to others, `maxlen`, 1 to 4, how short and how torn, and `detail`, from a third to 3, how exact it is.
    static Curves processImageCustom(int refSize, const QImage& image, float sens, float maxlen, float detail);
    /// A picture file upright and no larger than the square; null when it can't be read or is refused.
    static QImage readPicture(int refSize, const QString& path);
    /// For the user: why a file is refused that holds a drawing or would fill the memory; empty when it isn't.
    static QString whyRefused(const QString& path);
    /// Puts a picture with transparent parts on the ground that it stands out from, black or white.
    static QImage onContrast(const QImage& picture);
    /// Both, ready to be traced.
    static cv::Mat readImageFile(int refSize, const QString& path);
};
