#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

class zqHardwareFilter;

/// Power and geometry of one projector's picture; most values are per cent.
class zqImageSetup : public zqStoredObject
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(int, brightness, 100, 0, 100)
    /// Both zooms move together.
    ZQ_PROPERTY(bool, isLockZoom, true)
    ZQ_RANGE_PROPERTY(int, maxZoomXValue, 100, 10, 100)
    ZQ_RANGE_PROPERTY(int, maxZoomYValue, 100, 10, 100)
    ZQ_RANGE_PROPERTY(int, positionXValue, 0, -100, 100)
    ZQ_RANGE_PROPERTY(int, positionYValue, 0, -100, 100)
    /// A picture that fills the projection can't move.
    ZQ_READONLY_PROPERTY(bool, isPositionXAvailable, false)
    ZQ_READONLY_PROPERTY(bool, isPositionYAvailable, false)
    ZQ_PROPERTY(bool, isFlipX, false)
    ZQ_PROPERTY(bool, isFlipY, false)
    ZQ_RANGE_PROPERTY(int, keystoneXValue, 0, -100, 100)
    ZQ_RANGE_PROPERTY(int, keystoneYValue, 0, -100, 100)
    /// Points by which colours come later than their positions.
    ZQ_RANGE_PROPERTY(int, offset, 4, 0, 10)
public:
    zqImageSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent);

    /// The zoom of the whole picture leaves room to move, or no longer.
    void setZoomedOut(bool isZoomedOut);

public slots:
    void restore(bool isReset = false) { restoreStored(isReset); }
    /// Puts the projector's picture where these settings want it, unless its place is held.
    void applyPlace();

signals:
    /// For a page that has a place of its own.
    void placeApplied();

private:
    void updateIsPositionsAvailable();

    bool m_isZoomedOut = false; ///< the whole picture, on every projector
    zqHardwareFilter* m_filter;
};
