#pragma once

#include "zqBezierPath.h"

#include <QPaintDevice>
#include <QPaintEngine>
#include <QPainterPath>
#include <QRectF>

/// A paint device that keeps the outlines of what is painted on it, each with its paint. Dashed lines come out solid:
/// the beam needs time for each dash.
class zqSvgRecorder : public QPaintDevice
{
public:
    struct Limits
    {
        size_t maxCurves = 0; ///< it takes fewer
        float faintest = 0; ///< opacity; what is fainter is left out
        QRectF page; ///< black or white all over it is paper, which has no outline
    };
    explicit zqSvgRecorder(const Limits& limits);

    /// The outlines, with y pointing up.
    std::vector<zqBezierPath> takePaths();
    bool isFull() const { return m_engine.isFull; }

    QPaintEngine* paintEngine() const override { return &m_engine; }

protected:
    int metric(PaintDeviceMetric metric) const override;

private:
    class Engine : public QPaintEngine
    {
    public:
        Engine();
        bool begin(QPaintDevice*) override { return true; }
        bool end() override { return true; }
        void updateState(const QPaintEngineState&) override { }
        Type type() const override { return User; }
        void drawPath(const QPainterPath& path) override;
        void drawPolygon(const QPointF* points, int count, PolygonDrawMode mode) override;
        void drawPixmap(const QRectF&, const QPixmap&, const QRectF&) override { }
        void drawImage(const QRectF&, const QImage&, const QRectF&, Qt::ImageConversionFlags) override { }

        void leaveOutPapers();

        std::vector<zqBezierPath> paths;
        Limits limits;
        bool isFull = false;

    private:
        void addShape(const QPainterPath& path, bool isFilled);
        bool isPaper(const QPainterPath& path, const QBrush& paint) const;
        double edgeStrength(const QBrush& brush, const QRectF& box) const;
        void forgetShape();
        QTransform gradientPlace(const QBrush& brush, const QRectF& box) const;
        void setPaint(const QBrush& brush, const QRectF& box);
        void addCurves(const QPainterPath& path);
        void completeFilledShape();
        void addCurve(const zqBezierCurve& curve);

        size_t m_curves = 0;
        bool m_isNextPath = false; ///< the next curve begins one
        size_t m_shapeStart = 0; ///< index of the last shape's first path
        std::vector<size_t> m_papers; ///< paths around the whole page
        QPainterPath m_lastPath; ///< as painted
        QTransform m_lastTransform;
    };

    mutable Engine m_engine;
};
