#pragma once

#include "zqVisualizer.h"

class zqHardwareFilter;

/// Shows the outlines of a projector's dead zones: the first one white, the others coloured.
class zqDeadzoneTestVisualizer2 : public zqVisualizer
{
    Q_OBJECT
public:
    explicit zqDeadzoneTestVisualizer2(zqHardwareFilter* filter);

    QString visualizerName() const override { return QStringLiteral("Deadzone"); }
    int targetFPS() const override { return 24; }
    /// The zones themselves must not dim their outlines.
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

private:
    zqHardwareFilter* m_filter;
};
