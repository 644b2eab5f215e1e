#include "zqCovidMetricsApp.h"

#include "zqLumbraApi.h"

// Steps of autoplay may come ten times a second.
static constexpr int PauseMs = 60000; ///< between visits to the service
static constexpr int RetryMs = 4500; ///< the figure on show asks every 5 s, at times a bit early

static const QString World = QStringLiteral("Global");

static zqFigureApp::Figure flagged(const QString& country)
{
    return {country, "images/flags/" + country + ".svg", country};
}

/// Those without a flag are left out.
static std::vector<zqFigureApp::Figure> places(QString (*findEmblem)(const QString&))
{
    std::vector<zqFigureApp::Figure> places{{World, "animations/Earth Day/Earth Rotating.zqva4", World}};
    for (const QString& country : zqLumbraApi::countries())
        if (const zqFigureApp::Figure place = flagged(country); !findEmblem(place.emblem).isEmpty())
            places.push_back(place);
    return places;
}

zqCovidMetricsApp::zqCovidMetricsApp(QObject* parent)
    : zqFigureApp("covidMetricsApp", tr("Covid"), "covidMetricsGroup", places(findEmblem), parent)
    , m_api(new zqLumbraApi(this))
{
    follow(m_api);
    connect(m_api, &zqLumbraApi::allRetrieved, this, &zqCovidMetricsApp::onCoronaAllRetrieved);
    connect(m_api, &zqLumbraApi::countriesRetrieved, this, &zqCovidMetricsApp::onCoronaCountriesRetrieved);
}

void zqCovidMetricsApp::startApp()
{
    zqFigureApp::startApp();
    fetch();
}

void zqCovidMetricsApp::fetch()
{
    if (m_sinceFetch.isValid() && !m_sinceFetch.hasExpired(m_hasFigures ? PauseMs : RetryMs))
        return;
    m_sinceFetch.start();
    m_api->getAll();
}

/// A playlist or a hotkey may show a place before this page was ever visited.
void zqCovidMetricsApp::ask(const QString&)
{
    if (!m_hasFigures)
        fetch();
}

void zqCovidMetricsApp::onCoronaAllRetrieved(const zqCoronaAllInfo& info)
{
    showCases(World, info);
    m_api->getCountries();
}

void zqCovidMetricsApp::onCoronaCountriesRetrieved(const std::vector<zqCoronaCountryInfo>& infos)
{
    m_hasFigures = true;
    for (const zqCoronaCountryInfo& info : infos) {
        const Figure place = flagged(info.country);
        if (!hasFigure(info.country) && !findEmblem(place.emblem).isEmpty())
            addFigure(place);
        showCases(info.country, info);
    }
}

void zqCovidMetricsApp::showCases(const QString& name, const zqCoronaAllInfo& info)
{
    if (info.isValid())
        show(name, {QString::number(info.cases), '+' + QString::number(info.todayCases)});
}
