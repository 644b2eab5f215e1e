#pragma once

#include "zqColorSetup.h"
#include "zqDeadzoneSetup.h"
#include "zqImageSetup.h"

/// The calibration of one projector.
class zqProjectorSetup : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(QString projectorId READ projectorId CONSTANT)
    Q_PROPERTY(zqColorSetup* color READ color CONSTANT)
    Q_PROPERTY(zqDeadzoneSetup* deadzone READ deadzone CONSTANT)
    Q_PROPERTY(zqImageSetup* image READ image CONSTANT)
public:
    static void registerMetaTypes();
    zqProjectorSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent);

    QString projectorId() const { return m_projectorId; }
    zqColorSetup* color() const { return m_color; }
    zqDeadzoneSetup* deadzone() const { return m_deadzone; }
    zqImageSetup* image() const { return m_image; }

public slots:
    void restore(bool isReset = false);

private:
    QString m_projectorId;
    zqColorSetup* m_color;
    zqDeadzoneSetup* m_deadzone;
    zqImageSetup* m_image;
};
