#pragma once

#include "zqManagerInterface.h"
#include "zqVisAbstractKinds.h"

class zqAutoPlayListener;

/// Plays one generator of each kind, one at a time: randomizes it and goes back, keeps its locks in step with those of
/// the others, and saves its parameters as presets.
class zqVisAbstractGenerator : public zqPropertyObject, public zqManagerInterface
{
    Q_OBJECT
    /// Names of the generators.
    Q_PROPERTY(QStringList modelVis READ modelVis CONSTANT)
    Q_PROPERTY(QVariantList generators READ generators CONSTANT)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    /// Row of the current generator.
    ZQ_RANGE_PROPERTY(int, modeVis, 0, 0, VisAbstractKindCount - 1)
    /// Whether the current generator is on the laser.
    ZQ_PROPERTY(bool, isActive, false)
    /// Whether a figure glides to new parameters instead of jumping.
    ZQ_PROPERTY(bool, smoothTransformation, false)
public:
    explicit zqVisAbstractGenerator(QObject* parent);

    QStringList modelVis() const;
    QVariantList generators() const;
    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }
    zqVisAbstractGener* current() const { return m_generators[get_modeVis()]; }

public slots:
    /// New parameters, and unless that is locked a new choice of the generator.
    void next() override;
    void previous() override;
    void savePreset();
    void resetSettings();
    /// While autoplay moves the page, leaving it keeps no parameters for the next run.
    void setAutoAppMode(bool isAuto) { m_isAutoAppMode = isAuto; }

private:
    const zqVisAbstractKind& currentKind() const { return visAbstractKinds()[get_modeVis()]; }

    void showCurrent();
    void onActiveChanged(bool isActive);
    void setLockMode(int lockMode, bool isLocked);
    void saveLastPreset();
    void restoreLastPresets();
    void restoreSmoothTransformation();

    std::vector<zqVisAbstractGener*> m_generators; ///< by mode
    zqAutoPlayListener* m_autoPlayListener;
    zqVAHistory<int> m_modes; ///< on which each `next` came out
    bool m_isAutoAppMode = false;
};
