#pragma once

#include "zqBezierCurveDrawer.h"
#include "zqJobAside.h"
#include "zqPreviewSupport.h"
#include "zqTraceSupport.h"
#include "zqVisualizer.h"

#include <QDateTime>

#include <atomic>
#include <memory>

class zqSvgTracerObject;

/// Shows one SVG drawing, still or as a trace. The drawings that were shown last are kept, so that a key brings them
/// back on the beat.
class zqSvgVisualizer : public zqVisualizer, public zqPreviewSupport, public zqTraceSupport
{
    Q_OBJECT
    Q_PROPERTY(bool isTrace READ get_isTrace WRITE set_isTrace NOTIFY isTraceChanged)
public:
    static constexpr int KeptDrawings = 32; ///< beside those on show

    /// An empty path gives the program's own emblem. Without `loadNow` the file is read when it is first shown.
    zqSvgVisualizer(const QString& filePath, bool loadNow);
    ~zqSvgVisualizer() override;

    /// Reads the file again.
    void reset();
    QString visualizerName() const override;
    /// Whether the loaded drawing has lines.
    bool isValid() const override;
    /// Whether the file, once read, held more than the laser can draw.
    bool maxSvgPointsReached() const { return m_isCut; }

    void prepare() override;
    bool isReady() const override { return m_isLoaded; }
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

    QImage createPreview() override;
    QString previewPath() const override { return m_filePath; }

    bool get_isTrace() const { return m_isTrace; }
    void updateTraceDuration(int seconds) override;
    void updateTraceFade(int seconds) override;

public slots:
    bool set_isTrace(const bool& isTrace) override;

signals:
    void isTraceChanged(bool isTrace);

private:
    struct Drawing
    {
        zqBezierCurveDrawer::Polylines lines;
        std::unique_ptr<zqSvgTracerObject> tracer; ///< null until the file is read
        bool isCut = false;
    };

    static Drawing read(const QString& path);
    void show(Drawing drawing);
    void forget();
    void setBeamSpeed();

    std::atomic<bool> m_isTrace{false};
    std::atomic<bool> m_isCut{false};
    std::atomic<bool> m_isLoaded{false};
    std::atomic<bool> m_isBeamSet{false}; ///< for this drawing, since the start
    QDateTime m_loadedTime; ///< of the file as it was loaded
    const QString m_filePath;
    Drawing m_drawing; ///< guarded by the mutex, as the trace's times
    int m_traceSeconds = 5; ///< kept for a drawing that is still being read
    int m_traceFade = -1; ///< seconds
    zqJobAside m_loading; ///< the last member, so that it ends first
};
