#pragma once

#include "zqTextLabel.h"

#include <QStringList>

/// Messages that scroll through the picture from right to left, one after the other, without end.
class zqTicker
{
public:
    zqTicker();

    /// Starts again with the first message.
    void setMessages(const QStringList& messages);
    /// The same messages with other letters: the current one runs on from where it is.
    void correctMessages(const QStringList& messages);
    /// The current message enters the picture again.
    void startOver() { showMessage(m_current); }

    void setFontSize(float size);
    float getFontSize() const { return m_label.getFontSize(); }
    void setFont(int index);
    void setLetterSpace(double factor);
    /// Distance moved in a thirtieth of a second, in united coordinates; negative runs to the right.
    void setSpeed(float distance) { m_speed = distance; }
    zqBezierCurveDrawer& drawer() { return m_label.drawer(); }

    void draw(zqRendererOpenlase* renderer);

private:
    void showMessage(int index);
    void place();

    zqTextLabel m_label;
    QStringList m_messages;
    int m_current = 0;
    float m_speed = 0.025f;
    float m_x = 1; ///< left side of the message
};
