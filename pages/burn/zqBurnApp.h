#pragma once

#include "zqAbstractApp.h"
#include "zqBurnMulti.h"
#include "zqOutputHold.h"

/// The page that engraves with a slow beam at full power. While it is on show, the first projector, or the only one,
/// has the page's own position and mirroring: the place of the material.
class zqBurnApp : public zqAbstractApp
{
    Q_OBJECT
    Q_PROPERTY(zqBurnMulti* multiBurn READ multiBurn CONSTANT)
    /// Kept in the settings, as the next ones; per cent of the room that the projector's zoom leaves.
    ZQ_RANGE_PROPERTY(int, positionXValue, 0, -100, 100)
    ZQ_RANGE_PROPERTY(int, positionYValue, 0, -100, 100)
    ZQ_PROPERTY(bool, isFlipX, false)
    ZQ_PROPERTY(bool, isFlipY, false)
public:
    static void registerMetaTypes();

    explicit zqBurnApp(QObject* parent);

    zqBurnMulti* multiBurn() const { return m_multiBurn; }

    void startApp() override;
    void stopApp() override;

public slots:
    void resetSettings() override;

private:
    void applyAppFilters();
    void restoreGlobalFilters();

    zqBurnMulti* m_multiBurn;
    zqOutputHold m_hold;
};
