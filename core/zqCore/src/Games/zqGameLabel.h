#pragma once

#include "zqTextLabel.h"

/// A text that stays in the middle of the picture's width whatever it says: a score, a countdown, "GAME OVER".
class zqGameLabel : public zqTextLabel
{
    Q_OBJECT
public:
    /// Its lower edge lies at `height` (0 bottom to 1 top) plus `textHeights` times its own height.
    explicit zqGameLabel(float height, float textHeights = 0);
    void setHeight(float height, float textHeights = 0);
    float height() const { return m_height; }

    void setText(const QString& text) override;
    /// A score, with leading zeros up to this many digits.
    void showScore(int score, int digits = 0);

private:
    void centre();

    float m_height;
    float m_textHeights;
};
