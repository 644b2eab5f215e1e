#include "zqPriceApi.h"

static constexpr int PauseMs = 5000;
static constexpr int ToleranceMs = 100; ///< of timers that ask every 5 s

std::optional<double> zqPriceApi::lastPrice(const QString& symbol) const
{
    const int stage = m_stages.value(symbol, -1);
    return stage < 0 ? std::nullopt : m_quotes[stage].price;
}

bool zqPriceApi::isDue(const QString& symbol, int& stage)
{
    if (!m_stages.contains(symbol)) {
        m_stages[symbol] = int(m_quotes.size());
        m_quotes.push_back({symbol, {}, {}});
    }
    stage = m_stages[symbol];
    QElapsedTimer& sinceAsked = m_quotes[stage].sinceAsked;
    if (sinceAsked.isValid() && !sinceAsked.hasExpired(PauseMs - ToleranceMs))
        return false;
    sinceAsked.start();
    return true;
}

void zqPriceApi::handleStage(int stage, const QByteArray& data)
{
    Quote& quote = m_quotes[stage];
    const std::optional<double> price = readPrice(data);
    if (!price) {
        qWarning() << "No price in the answer for" << quote.symbol;
        return;
    }
    quote.price = price;
    emit priceRetrieved(quote.symbol, *price);
}
