#pragma once

#include "zqBezierCurveObject.h"

#include <QByteArray>
#include <QString>

/// Reads SVG drawings into paths of cubic curves. A file may be plain, enciphered (".zqs" is added to the name when
/// the plain file is missing) or a compiled-in resource.
class zqSvgReader
{
public:
    enum Type
    {
        PageUnits = 0, ///< as drawn, y negated so that it points up
        FitDrawing = 1, ///< the drawing's own box fitted into -1..1
        FitPage = 2, ///< the page fitted into -1..1
    };
    /// A file's paths as drawn, in page units with y up; the page reaches from (0, -height) to (width, 0).
    struct Drawing
    {
        std::vector<zqBezierPath> paths;
        zqVec2 pageSize;
        bool isCut = false; ///< there was more than the reader takes
    };
    /// A loaded drawing holds fewer curves than this; a longer one is cut and marked so.
    static constexpr int MaxCurves = 4000;

    /// An empty drawing when the text is no SVG, or one that would take too long.
    static Drawing read(const QByteArray& svg);

    /// An empty drawing when the file can't be read. Ends of curves closer than `snap` are joined (-1: never).
    /// `centre` moves what small drawings have on their page to the middle. The bounds, where all four are set, replace
    /// the rectangle that is fitted, in page units.
    static zqBezierCurveObject loadSvg(const QString& path, Type type, float snap = -1, bool centre = true,
        float x1 = -1, float y1 = -1, float x2 = -1, float y2 = -1);

    /// Bounding rectangle measured on `samples` points of each curve.
    static zqRect svgDimByInterpolation(const std::vector<zqBezierPath>& paths, int samples);
};
