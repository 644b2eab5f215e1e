#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

class zqAbstractApp;

/// The switch of one page for the colour style.
class zqColorStyleItem : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(zqAbstractApp* app READ app CONSTANT)
    ZQ_PROPERTY(bool, enabled, false)
public:
    zqColorStyleItem(zqAbstractApp* app, bool isEnabledAtFirst, QObject* parent);

    zqAbstractApp* app() const { return m_app; }

private:
    zqAbstractApp* m_app;
};
