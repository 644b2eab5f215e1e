#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// Recolours the whole output in one of three ways. Positions are those of the hue sliders: 0 to 1530, -1 for none.
class zqHueColorSetup : public zqPropertyObject
{
    Q_OBJECT
    /// The partner's cube projector: one green, whatever the sliders say.
    ZQ_PROPERTY(bool, isTarsel, false)
    ZQ_PROPERTY(int, mode, Hue)
    ZQ_PROPERTY(int, hueValue, -1)
    ZQ_PROPERTY(int, colorValue, -1)
    ZQ_PROPERTY(int, colorShiftValue, -1)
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

private:
    void onValueChanged(const QString& key, int value, Mode mode);
    void restoreNonTarsel(bool isReset);
    void updateHueFilterValue();

    bool m_isRestoring = false; ///< values that come back don't choose the mode
};
