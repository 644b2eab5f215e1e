#include "zqGameLabel.h"

zqGameLabel::zqGameLabel(float height, float textHeights)
    : m_height(height)
    , m_textHeights(textHeights)
{
    centre();
}

void zqGameLabel::setHeight(float height, float textHeights)
{
    m_height = height;
    m_textHeights = textHeights;
    centre();
}

void zqGameLabel::setText(const QString& text)
{
    zqTextLabel::setText(text);
    centre();
}

void zqGameLabel::showScore(int score, int digits)
{
    setText(QString::number(score).rightJustified(digits, '0'));
}

void zqGameLabel::centre()
{
    setPosition({0.5f - getWidth() / 2, m_height + m_textHeights * getHeight()});
}
