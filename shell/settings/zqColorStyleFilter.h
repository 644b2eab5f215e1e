#pragma once

#include "zqColorFilters.h"
#include "zqProperty.h"

#include <QStringList>

#include <atomic>
#include <memory>
#include <vector>

/// Gives the output one hue and then one of several colour effects. The task thread runs it while the main thread
/// changes both.
class zqColorStyleFilter : public zqFilter
{
    Q_OBJECT
    /// Turns.
    ZQ_PROPERTY(float, hue, 0)
    /// The effect that follows; -1 for none.
    ZQ_PROPERTY(int, currentFilterIndex, -1)
public:
    /// With the effects of these names, in this order.
    explicit zqColorStyleFilter(const QStringList& effects);

    void process(zqVertex& point) override;
    void beginFrame() override;
    void hold(bool isHeld) override { m_isHeld = isHeld; }

private:
    std::vector<std::unique_ptr<zqFilter>> m_filters;
    // What the task thread reads of the properties, before a frame.
    std::atomic<float> m_chosenHue{0};
    std::atomic<zqFilter*> m_chosenFilter{nullptr};
    zqHueFilter m_hueFilter;
    zqFilter* m_filter = nullptr;
    bool m_isHeld = false;
};
