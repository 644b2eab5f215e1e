#pragma once

#include "zqPriceApi.h"

/// Prices of shares in US dollars.
class zqIexCloudApi : public zqPriceApi
{
    Q_OBJECT
public:
    explicit zqIexCloudApi(QObject* parent);

    /// By the share's ticker, as "amzn".
    bool getPrice(const QString& ticker);

private:
    std::optional<double> readPrice(const QByteArray& data) const override;
};
