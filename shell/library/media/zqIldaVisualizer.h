#pragma once

#include "zqDirectionSupport.h"
#include "zqPreviewSupport.h"
#include "zqVisualizer.h"

class zqIldaObject;

/// Shows one ILDA file.
class zqIldaVisualizer : public zqVisualizer, public zqPreviewSupport, public zqDirectionSupport
{
    Q_OBJECT
public:
    explicit zqIldaVisualizer(const QString& filePath);

    QString visualizerName() const override;
    int targetFPS() const override { return 45; }
    void prepare() override;
    bool isReady() const override;
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

    /// Reads the file when the show is not on.
    int frameSize() const;

    QImage createPreview() override;
    QString previewPath() const override;

    bool hasDirectionChoice() const override { return false; }

public slots:
    /// Milliseconds at 80 beats a minute, 50 unless set.
    void setBaseFrameDuration(double frameDurationMs);
    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl) override;

private:
    zqIldaObject* m_ilda;
};
