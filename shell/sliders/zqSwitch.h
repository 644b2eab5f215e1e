#pragma once

#include "zqBoundControl.h"

/// A QML switch that shows a bool property. `ZqSwitchObj` in QML.
class zqSwitch : public zqBoundControl
{
    Q_OBJECT
public:
    static void registerMetaTypes();

    explicit zqSwitch(QObject* parent = nullptr)
        : zqBoundControl("checked", parent)
    {
    }

public slots:
    zqSwitch* init(QObject* control);
};
