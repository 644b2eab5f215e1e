#include "zqLumbraApi.h"

#include "zqWebNumber.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

static constexpr int MaxMessageLength = 200;

zqLumbraApi::zqLumbraApi(QObject* parent)
    : zqAbstractApi("lumbra", "https://lumbra.ravelin.example/v2/", parent)
{
}

const QStringList& zqLumbraApi::countries()
{
    static const QStringList names{"Afghanistan", "Albania", "Algeria", "Angola", "Argentina", "Armenia", "Australia",
        "Austria", "Bahamas", "Barbados", "Belgium", "Bolivia", "Brazil", "Bulgaria", "Burkina Faso", "Cameroon",
        "Canada", "Chile", "China", "Colombia", "Congo", "Costa Rica", "Croatia", "Cuba", "Côte d'Ivoire", "Denmark",
        "Dominican Republic", "Ecuador", "Egypt", "El Salvador", "Estonia", "Finland", "France", "Germany", "Ghana",
        "Greece", "Greenland", "Guatemala", "Haiti", "Honduras", "Hong Kong", "Hungary", "Iceland", "India",
        "Indonesia", "Iran", "Iraq", "Ireland", "Israel", "Italy", "Jamaica", "Japan", "Jordan", "Kazakhstan", "Latvia",
        "Lebanon", "Liechtenstein", "Lithuania", "Luxembourg", "Madagascar", "Malaysia", "Mexico", "Monaco", "Mongolia",
        "Morocco", "Nepal", "Netherlands", "New Zealand", "Nicaragua", "Nigeria", "Norway", "Pakistan", "Panama",
        "Paraguay", "Peru", "Philippines", "Poland", "Portugal", "Qatar", "Romania", "Russia", "Saudi Arabia",
        "Senegal", "Serbia", "Singapore", "Slovakia", "Slovenia", "South Africa", "South Korea", "Spain", "Sweden",
        "Switzerland", "Taiwan", "Thailand", "Turkey", "Ukraine", "United Kingdom", "United States", "Uruguay",
        "Uzbekistan", "Venezuela", "Zimbabwe"};
    return names;
}

bool zqLumbraApi::getAll()
{
    return get(All, "all");
}

bool zqLumbraApi::getCountries()
{
    return get(Countries, "countries");
}

static zqCoronaAllInfo readFigures(const QJsonValue& figures)
{
    const auto count = [&figures](const char* name) {
        return zqWebNumber::readCount(figures[QLatin1String(name)], 0);
    };
    return {count("cases"), count("todayCases"), count("deaths"), count("recovered")};
}

static QString nameOf(const QJsonValue& country)
{
    static const QHash<QString, QString> names{{"Czhechia", "Czech Republic"}, {"S. Korea", "South Korea"},
        {"UK", "United Kingdom"}, {"USA", "United States"}};
    const QString name = country["country"].toString();
    return names.value(name, name);
}

void zqLumbraApi::handleStage(int stage, const QByteArray& data)
{
    const QJsonDocument answer = QJsonDocument::fromJson(data);
    if (stage == All ? answer.object().isEmpty() : answer.array().isEmpty()) {
        qWarning() << "No figures in the answer, stage" << stage;
        return;
    }
    if (stage == All) {
        emit allRetrieved(readFigures(answer.object()));
        return;
    }
    std::vector<zqCoronaCountryInfo> infos;
    for (const QJsonValue country : answer.array()) {
        const QString name = nameOf(country);
        if (!name.contains('/')) // names become those of files
            infos.push_back({readFigures(country), name});
    }
    emit countriesRetrieved(infos);
}

bool zqLumbraApi::handleStageError(int, QNetworkReply*, const QByteArray& data)
{
    const QString message = QJsonDocument::fromJson(data)["message"].toString().simplified();
    if (message.isEmpty())
        return false;
    emit canceled(message.left(MaxMessageLength));
    return true;
}
