#include "zqFeedObject.h"

#include "zqInfoValues.h"

#include <cmath>

void zqFeedObject::setInfo(const QVariant& info, bool isCorrection)
{
    const bool isCounter = info.canConvert<zqCounterInfo>();
    const bool isNews = info.canConvert<zqNewsInfo>();
    if (!isCounter && !isNews && !info.canConvert<QStringList>() && !info.canConvert<QString>())
        return;

    const bool wasRunning = m_isRunning;
    if (wasRunning)
        stop();
    m_isCounterShown = isCounter;
    if (isCounter) {
        const auto counter = info.value<zqCounterInfo>();
        if (!m_counter) {
            m_counter = std::make_unique<zqLogoTextObject>();
            styleCounter();
        }
        m_counter->setText(shortCount(counter.count));
        m_counter->setLogo(counter.logo);
    } else {
        const auto news = info.value<zqNewsInfo>();
        const bool isList = info.userType() == QMetaType::QStringList;
        m_text.setLogo(news.logo);
        const QStringList messages = isNews ? news.messages
            : isList                        ? info.toStringList()
                                            : QStringList(info.toString());
        if (isCorrection)
            m_text.correctMessages(messages);
        else
            m_text.setMessages(messages);
    }
    if (wasRunning)
        start();
}

void zqFeedObject::setStyle(const zqFeedStyle& style)
{
    m_style = style;
    m_text.setStyle(style);
    styleCounter();
}

/// Speed, size and spacing are for messages alone.
void zqFeedObject::styleCounter()
{
    if (!m_counter)
        return;
    m_counter->setColorMode(m_style.colorMode);
    m_counter->set3d(m_style.is3d, m_style.isRotating);
    m_counter->setFontFamily(m_style.font);
}

void zqFeedObject::start()
{
    m_isRunning = true;
    if (m_isCounterShown)
        m_counter->start();
    else
        m_text.start();
}

void zqFeedObject::startOver()
{
    m_text.startOver();
    start();
}

void zqFeedObject::stop()
{
    m_isRunning = false;
    m_text.stop();
    if (m_counter)
        m_counter->stop();
}

void zqFeedObject::innerDraw(zqRendererOpenlase* renderer)
{
    if (m_isCounterShown)
        m_counter->innerDraw(renderer);
    else
        m_text.innerDraw(renderer);
}

QString zqFeedObject::shortCount(int count)
{
    const auto shortened = [count](double unit, double twoDecimalsBelow, double oneDecimalBelow, char letter) {
        const double value = count / unit;
        const int decimals = value < twoDecimalsBelow ? 2 : value < oneDecimalBelow ? 1 : 0;
        return QString::number(decimals ? value : std::floor(value), 'f', decimals) + letter;
    };
    if (count == zqCounterInfo::NotYet)
        return {};
    if (count >= 1000000)
        return shortened(1e6, 10, 100, 'M');
    if (count >= 10000)
        return shortened(1e3, 0, 100, 'K');
    return QString::number(count);
}
