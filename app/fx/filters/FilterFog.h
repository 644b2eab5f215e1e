#pragma once

#include "zqMusicFilter.h"
#include "zqNoiseField.h"
#include "zqProperty.h"

/// Patches of fog that drift at the pace of the music. Kinds 0 to 3 differ in their fields.
class FilterFog : public zqMusicFilter
{
    Q_OBJECT
    /// Of the drift.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2.5f)
public:
    explicit FilterFog(int kind);
    void process(zqVertex& point) override;
    QString name() const override { return m_kind == 1 ? tr("Fog 1") : m_kind == 2 ? tr("Fog") : tr("Fog 3"); }
    bool isMusicAware() const override { return true; }

private:
    int m_kind;
    zqNoiseField m_fieldA;
    zqNoiseField m_fieldB;
};
