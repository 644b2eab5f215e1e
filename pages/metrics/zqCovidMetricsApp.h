#pragma once

#include "zqFigureApp.h"

#include <QElapsedTimer>

class zqLumbraApi;
struct zqCoronaAllInfo;
struct zqCoronaCountryInfo;

/// A pandemic's cases, all and today's in turn, in the world and in each country that has a flag.
class zqCovidMetricsApp : public zqFigureApp
{
    Q_OBJECT
public:
    explicit zqCovidMetricsApp(QObject* parent);

    void startApp() override;

private:
    void ask(const QString& name) override;
    void fetch();
    void onCoronaAllRetrieved(const zqCoronaAllInfo& info);
    void onCoronaCountriesRetrieved(const std::vector<zqCoronaCountryInfo>& infos);
    void showCases(const QString& name, const zqCoronaAllInfo& info);

    zqLumbraApi* m_api;
    bool m_hasFigures = false;
    QElapsedTimer m_sinceFetch;
};
