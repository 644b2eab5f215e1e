#include "zqImageHelper.h"

#include <QPainter>

#include <opencv2/imgproc.hpp>

#include <algorithm>

QImage zqImageHelper::onGround(const QImage& picture, Qt::GlobalColor ground)
{
    if (!picture.hasAlphaChannel())
        return picture;
    QImage result(picture.size(), QImage::Format_RGB32);
    result.fill(ground);
    QPainter(&result).drawImage(0, 0, picture);
    return result;
}

cv::Mat zqImageHelper::matFromQImage(const QImage& image)
{
    if (image.isNull())
        return {};
    const QImage source = image.convertToFormat(QImage::Format_ARGB32);
    cv::Mat mat(source.height(), source.width(), CV_8UC3);
    for (int y = 0; y < source.height(); ++y) {
        const auto* from = reinterpret_cast<const QRgb*>(source.constScanLine(y));
        auto* to = mat.ptr<cv::Vec3b>(y);
        for (int x = 0; x < mat.cols; ++x) {
            const QRgb pixel = qAlpha(from[x]) == 0 ? 0xFFFFFFFF : from[x];
            to[x] = cv::Vec3b(uchar(qBlue(pixel)), uchar(qGreen(pixel)), uchar(qRed(pixel)));
        }
    }
    return mat;
}

QImage zqImageHelper::QImageFromMat(const cv::Mat& mat)
{
    const int step = int(mat.step);
    if (mat.type() == CV_8UC3)
        return QImage(mat.data, mat.cols, mat.rows, step, QImage::Format_RGB888).rgbSwapped();
    if (mat.type() != CV_8UC1 || mat.empty())
        return {};
    QImage image(mat.data, mat.cols, mat.rows, step, QImage::Format_Indexed8);
    QVector<QRgb> greys(256);
    for (int i = 0; i < greys.size(); ++i)
        greys[i] = qRgb(i, i, i);
    image.setColorTable(greys);
    return image.copy();
}

cv::Mat zqImageHelper::resizeFitInSquare(const cv::Mat& image, int size)
{
    if (image.empty() || size < 1)
        return {};
    const bool isWide = image.rows < image.cols;
    const int width = isWide ? size : size * image.cols / image.rows;
    const int height = isWide ? size * image.rows / image.cols : size;
    cv::Mat result;
    cv::resize(image, result, cv::Size(std::max(width, 1), std::max(height, 1)), 0, 0, cv::INTER_CUBIC);
    return result;
}
