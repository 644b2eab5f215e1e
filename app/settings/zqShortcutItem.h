#pragma once

#include <QMetaType>
#include <QString>

/// One hotkey binding: what a key, a pad or a MIDI control acts on.
class zqShortcutItem
{
public:
    static const QString VISUALIZER_TYPE;
    static const QString SLIDER_TYPE;
    static const QString EFFECT_TYPE;
    static const QString BUTTON_TYPE;
    static const QString RAVE_TYPE;
    static const QString APP_TYPE;
    static const QString SLIDER_VALUE_TYPE;

    zqShortcutItem() = default;
    zqShortcutItem(const QString& id, const QString& type, int color, const QString& data);

    /// Whether it has a target.
    bool isValid() const { return !m_id.isEmpty(); }
    /// The same target, whatever colour and data.
    bool isSame(const zqShortcutItem& other) const { return m_id == other.m_id && m_type == other.m_type; }
    bool operator==(const zqShortcutItem& other) const;

    QString id() const { return m_id; }
    QString type() const { return m_type; }
    int color() const { return m_color; }
    QString data() const { return m_data; }

private:
    QString m_id;
    QString m_type = VISUALIZER_TYPE;
    int m_color = -1; ///< pad colour: 0 none, 1 green, 3 red, 5 yellow, -1 unset
    QString m_data; ///< the value of a slider-value binding
};
Q_DECLARE_METATYPE(zqShortcutItem)
