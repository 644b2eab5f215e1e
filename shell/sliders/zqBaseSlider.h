#pragma once

#include "zqBoundControl.h"

/// A QML slider that shows a number property.
class zqBaseSlider : public zqBoundControl
{
    Q_OBJECT
public:
    explicit zqBaseSlider(QObject* parent = nullptr)
        : zqBoundControl("value", parent)
    {
    }

    /// Names the slider for hotkeys, pads and the control panel.
    QString uniqueId() const { return m_uniqueId; }
    float minimum() const { return m_minimum; }
    float maximum() const { return m_maximum; }

    /// Writes the property; false when it takes no such value.
    bool setValue(float value);
    /// Moves the control, which writes the property.
    void setSliderValue(float value) { setControlValue(value); }
    float getSourceValue() const { return sourceValue().toFloat(); }

public slots:
    /// The limits are those of the target (`min_` and `max_` before the property's name), else the control's.
    virtual zqBaseSlider* init(QObject* control);

private:
    float limit(const char* prefix, const char* controlProperty) const;

    QString m_uniqueId;
    float m_minimum = 0;
    float m_maximum = 0;
};
