#include "zqPriceApps.h"

#include "zqBitcoinAverageApi.h"
#include "zqIexCloudApi.h"

static constexpr int PriceLength = 5;

QString zqPriceApp::priceToString(double price)
{
    QString text = QString::number(price, 'f', 5);
    if (text.startsWith(QLatin1String("0.")))
        text.remove(0, 1);
    text.truncate(std::max(PriceLength, text.indexOf('.')));
    if (text.endsWith('.'))
        text.chop(1);
    return text;
}

void zqPriceApp::showPricesOf(const zqPriceApi* api)
{
    follow(api);
    connect(api, &zqPriceApi::priceRetrieved, this,
        [this](const QString& symbol, double price) { show(symbol, {priceToString(price)}); });
}

/// In their order on the page.
static std::vector<zqFigureApp::Figure> coins()
{
    std::vector<zqFigureApp::Figure> coins{{"Bitcoin", {}, "BTC"}, {"Ethereum", {}, "ETH"}, {"XRP", {}, "XRP"},
        {"Bitcoin Cash", {}, "BCH"}, {"Litecoin", {}, "LTC"}, {"EOS", "images/crypto/Eos.svg", "EOSUSD"},
        {"Binance", {}, "BNBUSDT"}, {"Cardano", {}, "ADA"}, {"Stellar", {}, "XLM"}, {"Monero", {}, "XMR"},
        {"Dash", {}, "DASH"}};
    for (zqFigureApp::Figure& coin : coins)
        if (coin.emblem.isEmpty())
            coin.emblem = "images/crypto/" + coin.name + ".svg";
    return coins;
}

zqCryptoApp::zqCryptoApp(QObject* parent)
    : zqPriceApp("cryptoApp", tr("Crypto"), "crypto", coins(), parent)
    , m_api(new zqBitcoinAverageApi(this))
{
    showPricesOf(m_api);
}

/// The service has tickers for currencies of its own, known by three or four letters; the others are traded pairs.
void zqCryptoApp::ask(const QString& symbol)
{
    static constexpr int LongestCurrency = 4;
    if (symbol.size() > LongestCurrency)
        m_api->getPriceBySymbol(symbol);
    else
        m_api->getPrice(symbol);
}

static std::vector<zqFigureApp::Figure> companies()
{
    std::vector<zqFigureApp::Figure> companies{{"Airbus", "airbus", "air"}, {"Alibaba", "alibaba", "baba"},
        {"Amazon", "amazon", "amzn"}, {"AMD", "amd", "amd"}, {"Apple", "apple", "aapl"},
        {"Bank Of America", "bank of america", "bac"}, {"Boeing", "boeing-logo", "ba"},
        {"Disney", "disney logo", "dis"}, {"Dropbox", "dropbox", "dbx"}, {"EA", "ea", "ea"},
        {"Fitbit", "fitbit", "fit"}, {"Ford", "ford", "f"}, {"General Electric", "general electric", "ge"},
        {"Google", "google", "googl"}, {"GoPro", "gopro", "gpro"}, {"Lyft", "lyft 2", "lyft"},
        {"Marriott", "marriott", "mar"}, {"MasterCard", "mastercard", "ma"}, {"McDonalds", "mcdonalds", "mcd"},
        {"Micron", "micron", "mu"}, {"Microsoft", "microsoft", "msft"}, {"Netflix", "netflix logo", "nflx"},
        {"Nvidia", "nvidia", "nvda"}, {"Qualcomm", "qualcomm", "qcom"}, {"Snap", "snap", "snap"},
        {"Square", "square", "sq"}, {"Starbucks", "starbucks2", "sbux"}, {"Symantec", "symantec", "symc"},
        {"Tesla", "tesla logo", "tsla"}, {"Uber", "uber logo", "uber"}, {"Visa", "visa", "v"},
        {"Zynga", "zynga", "znga"}};
    for (zqFigureApp::Figure& company : companies)
        company.emblem = "images/stocks/" + company.emblem + ".svg";
    return companies;
}

zqStockApp::zqStockApp(QObject* parent)
    : zqPriceApp("stockApp", tr("Stock"), "stock", companies(), parent)
    , m_api(new zqIexCloudApi(this))
{
    showPricesOf(m_api);
}

void zqStockApp::ask(const QString& ticker)
{
    m_api->getPrice(ticker);
}
