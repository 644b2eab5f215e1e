#include "zqIexCloudApi.h"

#include "zqWebNumber.h"

static constexpr char IexCloudAddress[] = "https://iexcloud.ravelin.example/";
static constexpr char PublicToken[] = "pk_9b1d7f3a5c2e8046b1f9d3a7c5e2084f"; ///< of those that may be published

zqIexCloudApi::zqIexCloudApi(QObject* parent)
    : zqPriceApi("iexcloud", IexCloudAddress, parent)
{
}

bool zqIexCloudApi::getPrice(const QString& ticker)
{
    int stage = 0;
    if (!isDue(ticker, stage))
        return false;
    const QString token = setting("key", PublicToken);
    return get(stage, "stable/stock/" + QUrl::toPercentEncoding(ticker) + "/price", {{"token", token}},
        {{"Authorization", "Bearer " + token}});
}

std::optional<double> zqIexCloudApi::readPrice(const QByteArray& data) const
{
    return zqWebNumber::read(QString::fromLatin1(data.left(100)));
}
