#pragma once

#include "zqVisualizer.h"

#include <QImage>

/// Sweeps a picture through the dark, row by row from the top, for a photograph of long exposure. Each sweep begins
/// with some dark seconds in which the camera's shutter is opened. At rest it shows where the picture will be.
class zqLightPaintingVis : public zqVisualizer
{
    Q_OBJECT
public:
    zqLightPaintingVis();

    /// The picture of a file, scaled to the laser's lines; null when it can't be read. Any thread.
    static QImage loadFromFilePath(const QString& path);

    /// A null picture is none.
    void setPicture(const QImage& picture);
    bool hasPicture() const;
    void startProcess() { restart(true); }
    void stopProcess() { restart(false); }

    QString visualizerName() const override { return QStringLiteral("Light Painting"); }
    void draw() override;

public slots:
    void setBlankDuration(int seconds);
    void setProcessDuration(int seconds);

private:
    void restart(bool isRunning);
    void drawRow(double progress, float halfWidth, float halfHeight);

    /// Guarded by the mutex.
    QImage m_picture;
    bool m_isProcessRunning = false;
    double m_elapsed = 0; ///< seconds since the dark began
    int m_blankSeconds = 0;
    int m_processSeconds = 0;
};
