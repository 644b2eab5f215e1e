#pragma once

#include "zqHardwareFilter.h"
#include "zqProperty.h"
#include "zqStoredObject.h"

#include <QStringList>

/// The colour calibration of one projector: how its lasers answer to the colours of the picture.
class zqColorSetup : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(QStringList colorModes MEMBER m_colorModes CONSTANT)
    Q_PROPERTY(QStringList colorBalances MEMBER m_colorBalances CONSTANT)
    ZQ_PROPERTY(int, colorMode, Manual)
    ZQ_PROPERTY(int, colorBalance, Balanced)
    ZQ_RANGE_PROPERTY(int, maxRValue, zqHardwareFilter::RedMaximum, 0, 255)
    ZQ_RANGE_PROPERTY(int, maxGValue, zqHardwareFilter::GreenMaximum, 0, 255)
    ZQ_RANGE_PROPERTY(int, maxBValue, zqHardwareFilter::BlueMaximum, 0, 255)
    ZQ_RANGE_PROPERTY(int, minRValue, 0, 0, 255)
    ZQ_RANGE_PROPERTY(int, minGValue, 0, 0, 255)
    ZQ_RANGE_PROPERTY(int, minBValue, 0, 0, 255)
    ZQ_RANGE_PROPERTY(int, gammaRValue, 0, -50, 50)
    ZQ_RANGE_PROPERTY(int, gammaGValue, 0, -50, 50)
    ZQ_RANGE_PROPERTY(int, gammaBValue, 0, -50, 50)
    /// For lasers that know only on and off.
    ZQ_PROPERTY(bool, isTtlMode, false)
    /// Every lit point is white.
    ZQ_PROPERTY(bool, isMaxMode, false)
public:
    enum ColorMode
    {
        Prismet1W,
        Quarrix1W,
        Manual,
        First = Prismet1W,
        Last = Manual
    };
    Q_ENUM(ColorMode)
    enum ColorBalance
    {
        Balanced,
        MaxPower, ///< a preset's maxima at full power
        FirstBalance = Balanced,
        LastBalance = MaxPower
    };
    Q_ENUM(ColorBalance)

    static void registerMetaTypes();
    zqColorSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent);

public slots:
    void restore(bool isReset = false) { updateColorSettings(isReset); }
    /// Back to the defaults, and dark before, when the user agrees.
    void askToReset();

protected:
    /// A preset leaves the stored values alone.
    bool isStoring() const override { return m_colorMode == Manual; }

private:
    void updateColorSettings(bool isReset);

    QStringList m_colorModes;
    QStringList m_colorBalances;
};
