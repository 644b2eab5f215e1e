#pragma once

#include "zqAbstractApi.h"

#include <QStringList>

/// A pandemic's figures in the whole world.
struct zqCoronaAllInfo
{
    int cases = 0;
    int todayCases = 0;
    int deaths = 0;
    int recovered = 0;

    bool isValid() const { return cases != 0; }
};

struct zqCoronaCountryInfo : zqCoronaAllInfo
{
    zqCoronaCountryInfo() = default;
    zqCoronaCountryInfo(const zqCoronaAllInfo& figures, const QString& country)
        : zqCoronaAllInfo(figures)
        , country(country)
    {
    }

    QString country; ///< also the name of its flag's file, and so without "/"
};

/// The figures of a pandemic, for the world and for each country.
class zqLumbraApi : public zqAbstractApi
{
    Q_OBJECT
public:
    explicit zqLumbraApi(QObject* parent);

    /// Those with a flag.
    static const QStringList& countries();

    bool getAll();
    bool getCountries();

signals:
    void allRetrieved(const zqCoronaAllInfo& info);
    void countriesRetrieved(const std::vector<zqCoronaCountryInfo>& infos);

private:
    enum Stage
    {
        All,
        Countries
    };
    void handleStage(int stage, const QByteArray& data) override;
    bool handleStageError(int stage, QNetworkReply* reply, const QByteArray& data) override;
};
