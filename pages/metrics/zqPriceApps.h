#pragma once

#include "zqFigureApp.h"

class zqBitcoinAverageApi;
class zqIexCloudApi;
class zqPriceApi;

/// Base of lists of live prices in US dollars.
class zqPriceApp : public zqFigureApp
{
    Q_OBJECT
public:
    using zqFigureApp::zqFigureApp;

    /// In five characters where they suffice: "9123", "45.12", ".2513".
    static QString priceToString(double price);

protected:
    void showPricesOf(const zqPriceApi* api);
};

/// The prices of crypto currencies.
class zqCryptoApp : public zqPriceApp
{
    Q_OBJECT
public:
    explicit zqCryptoApp(QObject* parent);

private:
    void ask(const QString& symbol) override;

    zqBitcoinAverageApi* m_api;
};

/// The prices of shares.
class zqStockApp : public zqPriceApp
{
    Q_OBJECT
public:
    explicit zqStockApp(QObject* parent);

private:
    void ask(const QString& ticker) override;

    zqIexCloudApi* m_api;
};
