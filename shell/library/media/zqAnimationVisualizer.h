#pragma once

#include "zqDirectionSupport.h"
#include "zqPreviewSupport.h"
#include "zqVisualizer.h"

class zqAnimationBpmDrawer;

/// Shows one vector animation file.
class zqAnimationVisualizer : public zqVisualizer, public zqPreviewSupport, public zqDirectionSupport
{
    Q_OBJECT
public:
    explicit zqAnimationVisualizer(const QString& filePath);

    QString visualizerName() const override;
    int targetFPS() const override { return 42; }
    void prepare() override;
    bool isReady() const override;
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

    QImage createPreview() override;
    QString previewPath() const override;

    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl) override;
    bool hasDirectionChoice() const override { return true; }

private:
    zqAnimationBpmDrawer* m_drawer;
};
