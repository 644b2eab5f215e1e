#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

/// Recolours the whole output in one of three ways. Positions are those of the hue sliders: 0 to 1530, -1 for none.
class zqHueColorSetup : public zqStoredObject
{
    Q_OBJECT
    /// The partner's cube projector: one green, whatever the sliders say.
    ZQ_PROPERTY(bool, isTarsel, false)
    ZQ_RANGE_PROPERTY(int, mode, Hue, First, Last)
    ZQ_RANGE_PROPERTY(int, hueValue, -1, -1, 1530)
    ZQ_RANGE_PROPERTY(int, colorValue, -1, -1, 1530)
    ZQ_RANGE_PROPERTY(int, colorShiftValue, -1, -1, 1530)
public:
    enum Mode
    {
        Hue, ///< turns every colour round the wheel
        Color, ///< one hue for everything
        ColorShift, ///< tints towards a colour
        First = Hue,
        Last = ColorShift
    };
    Q_ENUM(Mode)

    static void registerMetaTypes();
    explicit zqHueColorSetup(QObject* parent);

public slots:
    void restore(bool isReset = false);

protected:
    /// The user's own choice comes back after the partner's.
    bool isStoring() const override { return !m_isTarsel; }

private:
    void choose(Mode mode);
    void updateHueFilterValue();

    bool m_isRestoring = false; ///< values that come back don't choose the mode
};
