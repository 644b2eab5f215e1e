#include "zqPriceApi.h"

static constexpr int PauseMs = 5000;
static constexpr int ToleranceMs = 500; ///< of timers that ask every 5 s

bool zqPriceApi::isDue(const QString& symbol, int& stage)
{
    if (!m_stages.contains(symbol)) {
        m_stages[symbol] = int(m_quotes.size());
        m_quotes.push_back({symbol, {}});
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
    const QString symbol = m_quotes[stage].symbol;
    if (const std::optional<double> price = readPrice(data))
        emit priceRetrieved(symbol, *price);
    else
        qWarning() << "No price in the answer for" << symbol;
}
