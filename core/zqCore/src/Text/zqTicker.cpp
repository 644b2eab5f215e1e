#include "zqTicker.h"

#include "zqRendererOpenlase.h"

static constexpr float MiddleOfPicture = 0.5f;
static constexpr float StepsPerSecond = 30;

zqTicker::zqTicker() = default;

void zqTicker::setMessages(const QStringList& messages)
{
    correctMessages(messages);
    showMessage(0);
}

void zqTicker::correctMessages(const QStringList& messages)
{
    m_messages = messages;
    m_messages.removeAll(QString());
    m_label.setText(m_messages.value(m_current));
    place();
}

void zqTicker::setFontSize(float size)
{
    m_label.setFontSize(size);
    place();
}

void zqTicker::setFont(int index)
{
    m_label.setFont(index);
    place();
}

void zqTicker::setLetterSpace(double factor)
{
    m_label.setLetterSpace(factor);
    place();
}

void zqTicker::showMessage(int index)
{
    m_current = index < m_messages.size() ? index : 0;
    m_label.setText(m_messages.value(m_current));
    m_x = m_speed < 0 ? -m_label.getWidth() : 1;
    place();
}

/// All messages run on one baseline, whatever letters they hold.
void zqTicker::place()
{
    const float baseline = MiddleOfPicture - m_label.getFontSize() / 2;
    m_label.setPosition({m_x, baseline - m_label.baseline()});
}

/// A frame lasts as long as its letters take, but the text runs at one speed.
void zqTicker::draw(zqRendererOpenlase* renderer)
{
    if (m_messages.isEmpty())
        return;
    m_x -= m_speed * StepsPerSecond * renderer->getLastFrameDeltaSeconds();
    const bool isGone = m_speed < 0 ? m_x > 1 : m_x + m_label.getWidth() < 0;
    if (isGone)
        showMessage(m_current + 1);
    else
        place();
    m_label.innerDraw(renderer);
}
