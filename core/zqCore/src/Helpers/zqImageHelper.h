#pragma once

#include <QImage>

#include <opencv2/core.hpp>

/// Pictures between Qt and OpenCV.
class zqImageHelper
{
public:
    /// Three 8-bit channels in blue, green, red order; fully transparent pixels become white.
    static cv::Mat matFromQImage(const QImage& image);
    /// A picture as it looks on a ground of that colour: nothing of it is transparent any more.
    static QImage onGround(const QImage& picture, Qt::GlobalColor ground);
    /// A deep copy of an 8-bit matrix: one channel gives an indexed grey image, three (blue, green, red) an RGB one.
    /// A null image for any other matrix.
    static QImage QImageFromMat(const cv::Mat& mat);
    /// The image scaled to fit a square, its aspect kept and no side below one pixel.
    static cv::Mat resizeFitInSquare(const cv::Mat& image, int size);
};
