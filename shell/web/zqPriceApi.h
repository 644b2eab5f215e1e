#pragma once

#include "zqAbstractApi.h"

#include <QElapsedTimer>
#include <QHash>

#include <optional>

/// Base of the clients of price services. One client serves all who show prices: however many ask and however often, a
/// symbol is asked for once in 5 s.
class zqPriceApi : public zqAbstractApi
{
    Q_OBJECT
public:
    using zqAbstractApi::zqAbstractApi;

signals:
    void priceRetrieved(const QString& symbol, double price);

protected:
    /// Whether it is time to ask for this symbol. `stage` is its own from now on.
    bool isDue(const QString& symbol, int& stage);
    /// Nothing when the answer holds no price.
    virtual std::optional<double> readPrice(const QByteArray& data) const = 0;

private:
    struct Quote
    {
        QString symbol;
        QElapsedTimer sinceAsked;
    };
    void handleStage(int stage, const QByteArray& data) final;

    std::vector<Quote> m_quotes; ///< by stage
    QHash<QString, int> m_stages; ///< by symbol
};
