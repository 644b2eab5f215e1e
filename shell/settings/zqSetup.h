#pragma once

#include "zqBpmSetup.h"
#include "zqColorFaderSetup.h"
#include "zqColorStyleSetup.h"
#include "zqHueColorSetup.h"
#include "zqMultipleProjectorsSetup.h"
#include "zqOutputHold.h"
#include "zqProjectionSetup.h"
#include "zqSliderManager.h"
#include "zqTestPatternsSetup.h"

/// The program's global settings, and the way to all others. Each change is saved and takes effect at once.
class zqSetup : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(zqBpmSetup* bpm READ bpm CONSTANT)
    Q_PROPERTY(zqColorFaderSetup* colorFader READ colorFader CONSTANT)
    Q_PROPERTY(zqColorStyleSetup* colorStyle READ colorStyle CONSTANT)
    Q_PROPERTY(zqHueColorSetup* hueColor READ hueColor CONSTANT)
    Q_PROPERTY(zqMultipleProjectorsSetup* multipleProjectors READ multipleProjectors CONSTANT)
    Q_PROPERTY(zqProjectionSetup* projection READ projection CONSTANT)
    Q_PROPERTY(zqSliderManager* sliderManager READ sliderManager CONSTANT)
    Q_PROPERTY(zqTestPatternsSetup* testPatterns READ testPatterns CONSTANT)

    /// Whether `zoomValue` acts; not saved.
    ZQ_PROPERTY(bool, isZoomValue, true)
    /// Size of the whole picture in per cent.
    ZQ_RANGE_PROPERTY(int, zoomValue, 50, 10, 100)
    /// Degrees.
    ZQ_RANGE_PROPERTY(int, rotZValue, 0, -90, 90)
    /// Input gain: -500 is a fifth, 0 the sound as it comes, 500 five times as loud.
    ZQ_RANGE_PROPERTY(int, volumeCorrection, 0, -500, 500)
    /// Quieter sound counts as silence.
    ZQ_RANGE_PROPERTY(int, soundgate, 0, 0, 100)
    /// The laser is dark while the sound is below `soundLevelBorder`.
    ZQ_PROPERTY(bool, isSoundLevelFilterEnabled, false)
    ZQ_RANGE_PROPERTY(int, soundLevelBorder, 10, 0, 100)
    /// Effects that one random draw combines.
    ZQ_RANGE_PROPERTY(int, effectsQuantity, 2, 1, 4)
    ZQ_PROPERTY(bool, isStartupLogoAnimation, true)
    /// Animations and shows begin anew each time they start.
    ZQ_PROPERTY(bool, isAnimationRestart, true)
    ZQ_PROPERTY(bool, isStayOnTop, false)
    ZQ_PROPERTY(bool, isCheckUpdate, true)
    /// Up and down change places with left and right.
    ZQ_PROPERTY(bool, isInvertArrows, false)
    /// Whether the burn and balloon pages are listed from the next start on.
    ZQ_READONLY_PROPERTY(bool, burnPages, false)

    /// True while calibration content is on the lasers, which no effect may touch.
    ZQ_READONLY_PROPERTY(bool, isEffectsBlocked, false)
public:
    static void registerMetaTypes();
    /// Needs a core that runs, and no other service.
    explicit zqSetup(QObject* parent);

    zqBpmSetup* bpm() const { return m_bpm; }
    zqColorFaderSetup* colorFader() const { return m_colorFader; }
    zqColorStyleSetup* colorStyle() const { return m_colorStyle; }
    zqHueColorSetup* hueColor() const { return m_hueColor; }
    zqMultipleProjectorsSetup* multipleProjectors() const { return m_multipleProjectors; }
    zqProjectionSetup* projection() const { return m_projection; }
    zqSliderManager* sliderManager() const { return m_sliderManager; }
    zqTestPatternsSetup* testPatterns() const { return m_testPatterns; }

public slots:
    /// Reads the settings again, or returns them to their defaults: all, or those of the page Color.
    void restore(bool isReset = false);
    void restoreColor(bool isReset = false);

    void openSafetyUrl();
    /// Saves the choice, and tells the user that it takes a new start.
    void setBurnPages(bool value);
    /// The text of a UTF-8 resource, empty when there is none.
    QString readQrc(const QString& path) const;

private:
    void storeSettings();
    void tellZoom();
    void applyPlace();
    void watchCalibration();
    void updateIsEffectsBlocked();
    void endCalibration();

    zqBpmSetup* m_bpm;
    zqColorFaderSetup* m_colorFader;
    zqColorStyleSetup* m_colorStyle;
    zqHueColorSetup* m_hueColor;
    zqMultipleProjectorsSetup* m_multipleProjectors;
    zqProjectionSetup* m_projection;
    zqSliderManager* m_sliderManager;
    zqTestPatternsSetup* m_testPatterns;
    zqOutputHold m_hold{zqOutputHold::SoundGate}; ///< calibration content shows in silence, too
};
