#pragma once

#include "zqDetailSupport.h"
#include "zqPreviewSupport.h"
#include "zqVisionImageProcessor.h"
#include "zqVisualizer.h"

#include <QDateTime>
#include <QThreadPool>

#include <atomic>

/// Draws traced lines, coloured by where they are: those of a picture file, or, without one, whatever it is given.
class zqVisionVisualizer : public zqVisualizer, public zqPreviewSupport, public zqDetailSupport
{
    Q_OBJECT
public:
    using Curves = zqVisionImageProcessor::Curves;

    /// The file is read when it is first shown. An empty path is for lines that come one frame after the other.
    explicit zqVisionVisualizer(const QString& filePath);
    ~zqVisionVisualizer() override;

    QString visualizerName() const override;
    int targetFPS() const override { return 60; }
    /// Whether there are lines to draw by now.
    bool isValid() const override;

    void prepare() override { traceAside(); }
    bool isReady() const override { return m_isTraced || m_filePath.isEmpty(); }
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

    QImage createPreview() override;
    QString previewPath() const override { return m_filePath; }

    /// Shows these lines from the next frame on; an empty list is dark. Any thread.
    void setDataPoints(Curves curves);
    /// Traces the picture again, in the background, and keeps the value for the file.
    void setImageProcessorQuality(int quality) override;

private:
    void traceAside();

    const QString m_filePath;
    std::atomic<int> m_quality; ///< percent
    std::atomic<bool> m_isTraced{false}; ///< once; later changes of the file or the detail may take their time
    Curves m_curves; ///< guarded by the mutex
    /// @name Belong to the worker
    cv::Mat m_picture; ///< while it is on show
    QDateTime m_tracedTime; ///< of the file as it was traced
    int m_tracedQuality = 0;
    QThreadPool m_worker; ///< of one thread; the last member, so that it ends first
};
