#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

#include <memory>

class zqDeadzoneTestVisualizer2;
class zqHardwareFilter;

/// The dead zones of one projector. The sliders edit the first zone; `add` keeps a copy of it.
class zqDeadzoneSetup : public zqStoredObject
{
    Q_OBJECT
    ZQ_PROPERTY(bool, enabled, false)
    /// Half sizes and positions in hundredths, see zqDeadzoneFilter.
    ZQ_RANGE_PROPERTY(int, width, 50, 1, 100)
    ZQ_RANGE_PROPERTY(int, height, 50, 1, 100)
    ZQ_RANGE_PROPERTY(int, positionX, 0, -100, 100)
    ZQ_RANGE_PROPERTY(int, positionY, 0, -100, 100)
    /// Whether this projector, and only this one, shows the outlines of its zones.
    ZQ_PROPERTY(bool, preview, false)
    /// Per cent; 100 is dark.
    ZQ_RANGE_PROPERTY(int, attenuation, 100, 1, 100)
public:
    zqDeadzoneSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent);
    ~zqDeadzoneSetup() override;

public slots:
    void restore(bool isReset = false);
    /// Follows every change: a zone guards people, and must be there again after a crash too.
    void save();
    void add();
    /// Back to the one zone in the middle.
    void clear();

private:
    void restoreDeadzones(bool isReset);
    void restoreFilter(bool isReset);
    void showPreview(bool isShown);

    QString m_key; ///< settings group of the zones
    int m_place;
    zqHardwareFilter* m_filter;
    std::unique_ptr<zqDeadzoneTestVisualizer2> m_testVisualizer;
};
