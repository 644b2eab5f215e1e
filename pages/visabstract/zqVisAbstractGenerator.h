#pragma once

#include "zqGatheredSettings.h"
#include "zqManagerInterface.h"
#include "zqStoredObject.h"
#include "zqVisAbstractKinds.h"

#include <QThreadPool>
#include <QTimer>

#include <deque>

class zqAutoPlayListener;

/// Plays one generator of each kind, one at a time: randomizes it and goes back, keeps its locks in step with those of
/// the others, and saves its parameters as presets.
class zqVisAbstractGenerator : public zqStoredObject, public zqManagerInterface
{
    Q_OBJECT
    /// Names of the generators.
    Q_PROPERTY(QStringList modelVis READ modelVis CONSTANT)
    /// Their parameters; each has a `pageId` and a `model`.
    Q_PROPERTY(QVariantList generators READ generators CONSTANT)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    /// Row of the current generator.
    Q_PROPERTY(int modeVis READ get_modeVis WRITE set_modeVis NOTIFY modeVisChanged)
    ZQ_PROPERTY_BODY(int, modeVis, 0)
private:
    /// Whether the current generator is on the laser.
    ZQ_PROPERTY(bool, isActive, false)
    ZQ_READONLY_PROPERTY(bool, hasPrevious, false)
    /// Whether a figure glides to new parameters instead of jumping.
    ZQ_PROPERTY(bool, smoothTransformation, false)
public:
    explicit zqVisAbstractGenerator(QObject* parent);

    QStringList modelVis() const;
    QVariantList generators() const;
    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }
    zqVisAbstractModel* model(int mode) const { return m_generators[mode].model.get(); }
    zqVisAbstractModel* currentModel() const { return model(get_modeVis()); }

public slots:
    /// For the user's choice: what is locked goes along.
    bool set_modeVis(int mode);
    /// New parameters, and unless that is locked a new choice of the generator.
    void next() override;
    /// Back to the figure before that.
    void previous() override;
    void savePreset();
    void resetSettings();
    /// While autoplay moves the page, leaving it keeps no parameters for the next run: those before it are kept.
    void setAutoAppMode(bool isAuto);

private:
    /// The way back from a change of parameters.
    struct Step
    {
        int shownMode;
        int changedMode;
        std::vector<int> values;
    };

    const zqVisAbstractKind& currentKind() const { return visAbstractKinds()[get_modeVis()]; }

    void showCurrent();
    void handLocked(int mode);
    void remember(int changedMode);
    void onActiveChanged(bool isActive);
    void setLockMode(int lockMode, bool isLocked);
    void onChanged();
    void saveLastPresets();
    void keepLastPresets();
    void restoreLastPresets();

    std::vector<zqVisAbstractGener> m_generators; ///< by mode
    std::array<std::vector<int>, VisAbstractKindCount> m_lastPresets; ///< values in their files, or that autoplay drew
    std::array<std::unique_ptr<zqGatheredSettings>, VisAbstractKindCount> m_lastFiles; ///< null until they are written
    QTimer m_gathering;
    zqAutoPlayListener* m_autoPlayListener;
    std::deque<Step> m_history; ///< the last one first to go back
    bool m_isAutoAppMode = false;
    QThreadPool m_saver; ///< of one thread: a disk can take its time, and the next preset takes the next number
};
