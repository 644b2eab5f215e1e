#pragma once

#include "openlase.h"
#include "zqVertexFrame.h"

#include <QImage>

class zqBezierCurveObject;

/// Draws laser content into small pictures as the beam would: lines on a transparent square. Any thread.
class zqPreviewHelper
{
public:
    static constexpr int PictureSize = 180; ///< pixels

    /// Each line takes the colour of the point that it ends at; dark ways are left out. Colours are 0xRRGGBB.
    static QImage drawLaserImageFromPoints(const std::vector<OLPoint>& points, int size = PictureSize, float scale = 1);
    static QImage drawLaserImageFromPolylines(
        const std::vector<std::vector<OLPoint>>& polylines, int size = PictureSize, float scale = 1);
    static QImage drawLaserImageFromBezier(const zqBezierCurveObject& object, int size = PictureSize, float scale = 1);
    static QImage drawLaserImageFromVerts(const zqVertexFrame& points, int size = PictureSize, float scale = 1);
};
