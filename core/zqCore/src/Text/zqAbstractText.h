#pragma once

#include "zqBezierCurveFrame.h"

#include <QObject>
#include <QString>

/// A text in a vector font, laid out when it is first measured or drawn. Sizes and positions are in united
/// coordinates: 0 to 1, y up.
class zqAbstractText : public QObject
{
    Q_OBJECT
public:
    zqAbstractText(const QString& text, float fontSize, const zqVec2& position);

    /// The new text takes the same position.
    virtual void setText(const QString& text);
    /// Moves the lower left corner of the text's box.
    virtual void setPosition(const zqVec2& position);
    void clear() { setText(QString()); }

    const QString& getText() const { return m_text; }
    const zqVec2& getPosition() const { return m_position; }

    /// Index in the font manager's list.
    void setFont(int index);
    int font() const { return m_font; }
    /// Height of the capitals.
    void setFontSize(float size);
    float getFontSize() const { return m_fontSize; }
    /// Factor of the gap between letters.
    void setLetterSpace(double factor);
    double letterSpace() const { return m_letterSpace; }
    void setColor(unsigned color);
    unsigned getColor() const { return m_color; }

    /// Size of the laid-out text's box; 0 for an empty text.
    float getWidth() const { return layout().size.x; }
    float getHeight() const { return layout().size.y; }
    /// Height of the baseline above the position.
    float baseline() const { return layout().baseline; }

    /// The laid-out letters.
    const zqBezierCurveFrame& getFrame() const { return layout().letters; }

protected:
    /// Called after every change of what the laid-out text will look like.
    virtual void onLayoutChanged() { }

private:
    struct Layout
    {
        zqBezierCurveFrame letters;
        zqVec2 size;
        float baseline = 0;
    };

    template <typename T> void change(T& property, const T& value);
    const Layout& layout() const;
    Layout layOut() const;

    QString m_text;
    zqVec2 m_position;
    int m_font = 0;
    float m_fontSize = 0.0625f;
    double m_letterSpace = 1;
    unsigned m_color = 0xFFFFFF;
    mutable Layout m_layout;
    mutable bool m_isLaidOut = false;
};
