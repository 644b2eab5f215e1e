#pragma once

#include "zqBaseSlider.h"
#include "zqProperty.h"

#include <QTimer>

/// A slider that can move by itself between two handles, with the beat or the seconds. `ZqSliderObj` in QML.
/// How it moves is kept in the settings, whether it does is not: a show starts with every slider at rest.
class zqSlider : public zqBaseSlider
{
    Q_OBJECT
    ZQ_PROPERTY(bool, isMapped, false) ///< moves
    ZQ_PROPERTY(bool, isSeconds, false) ///< else beats
    /// The handles, as fractions of the scale.
    ZQ_PROPERTY(double, minMapping, 0)
    ZQ_PROPERTY(double, maxMapping, 1)
    ZQ_PROPERTY(int, mappingDirMode, Repeat)
    ZQ_PROPERTY(int, beats, 1) ///< ways between the handles in one beat
    ZQ_PROPERTY(float, seconds, 1) ///< for one way
public:
    enum MappingDirMode
    {
        Repeat, ///< upward, again and again
        LeftRight, ///< up and down
        Reverse, ///< downward, again and again
        First = Repeat,
        Last = Reverse
    };
    Q_ENUM(MappingDirMode)
    static void registerMetaTypes();

    explicit zqSlider(QObject* parent = nullptr);

public slots:
    zqSlider* init(QObject* control) override;

private slots:
    void updateBpmValue();

private:
    void restoreLink();
    void saveChanges();
    QString linkKey(const char* name) const;
    void onIsMappedChanged(bool isMapped);
    /// The part of a way that one tick goes, when `way` of it lies behind.
    double stepFraction(double way) const;
    void move(double low, double high, double step);

    double m_current = 0; ///< the link's position on the scale
    bool m_isBack = false; ///< on its way down
    QTimer m_timer;
};
