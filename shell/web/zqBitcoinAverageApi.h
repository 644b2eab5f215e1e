#pragma once

#include "zqPriceApi.h"

/// Prices of crypto currencies in US dollars.
class zqBitcoinAverageApi : public zqPriceApi
{
    Q_OBJECT
public:
    explicit zqBitcoinAverageApi(QObject* parent);

    /// By the currency's code, as "BTC".
    bool getPrice(const QString& currency);
    /// By a trading symbol, as "EOSUSD", for those without a ticker.
    bool getPriceBySymbol(const QString& symbol);
    /// Proves that a request comes from the owner of the key; for one request.
    QByteArray generateSignature() const;

private:
    bool getSigned(const QString& symbol, const QString& path, const Pairs& query);
    QByteArray publicKey() const;
    std::optional<double> readPrice(const QByteArray& data) const override;
};
