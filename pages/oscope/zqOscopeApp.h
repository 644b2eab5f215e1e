#pragma once

#include "zqAbstractApp.h"
#include "zqOscope.h"

/// The page of music that is made to be seen.
class zqOscopeApp : public zqAbstractApp
{
    Q_OBJECT
    Q_PROPERTY(zqOscope* oscope READ oscope CONSTANT)
public:
    static void registerMetaTypes();

    explicit zqOscopeApp(QObject* parent);

    zqOscope* oscope() const { return m_oscope; }

    zqManagerInterface* steps() override { return m_oscope; }
    void startApp() override { m_oscope->set_isActive(true); }
    void stopApp() override { m_oscope->set_isActive(false); }

private:
    void updateSound();

    zqOscope* m_oscope;
};
