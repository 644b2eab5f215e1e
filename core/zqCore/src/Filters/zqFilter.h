#pragma once

#include "zqShader.h"
#include "zqVertex.h"

#include <QString>

class zqFilterProcessor;

/// Base of everything that changes the beam point by point. Runs on the task thread, 30,000 times a second:
/// no lock, allocation or log line in `process`.
class zqFilter : public zqShader
{
    Q_OBJECT
public:
    using zqShader::zqShader;

    virtual void process(zqVertex& point) = 0;
    /// Before and after the points of each frame: the place to lock what the main thread changes.
    virtual void beginFrame() { }
    virtual void endFrame() { }
    /// Before each time that a frame shows its picture: a simple one is drawn twice, and has to look the same.
    virtual void beginPass() { }
    /// While held, other effects may be chosen, but those on the laser stay.
    virtual void hold(bool /*isHeld*/) { }
    /// Forgets what earlier points left behind.
    virtual void resetFilter() { }
    virtual QString name() const { return {}; }
    virtual bool isMusicAware() const { return false; }

    /// Processes a point through the processor, when there is one.
    void processFilter(zqVertex& point);
    /// Not owned; null removes it.
    void setProcessorFilter(zqFilterProcessor* processor) { m_processor = processor; }

    void ShaderFunc(float* x, float* y, unsigned* color) override;

private:
    zqFilterProcessor* m_processor = nullptr;
};
