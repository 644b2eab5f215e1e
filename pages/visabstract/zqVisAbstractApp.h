#pragma once

#include "zqAbstractApp.h"

class zqVisAbstractGenerator;

/// Figures to play with: each generator draws one from a handful of parameters.
class zqVisAbstractApp : public zqAbstractApp
{
    Q_OBJECT
    Q_PROPERTY(zqVisAbstractGenerator* generator READ generator CONSTANT)
public:
    static void registerMetaTypes();

    explicit zqVisAbstractApp(QObject* parent);

    zqVisAbstractGenerator* generator() const { return m_generator; }

    zqManagerInterface* steps() override;
    void startApp() override;
    void stopApp() override;

public slots:
    void resetSettings() override;

private:
    void showTitle();

    zqVisAbstractGenerator* m_generator;
};
