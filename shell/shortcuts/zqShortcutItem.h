#pragma once

#include <QMetaType>
#include <QObject>
#include <QString>

class QDataStream;

/// One hotkey binding: what a key, a pad or a MIDI control acts on.
class zqShortcutItem
{
    Q_GADGET
public:
    inline static const QString VISUALIZER_TYPE = QStringLiteral("0");
    inline static const QString SLIDER_TYPE = QStringLiteral("1"); ///< moved by a MIDI control
    inline static const QString EFFECT_TYPE = QStringLiteral("2");
    inline static const QString BUTTON_TYPE = QStringLiteral("3");
    inline static const QString RAVE_TYPE = QStringLiteral("4"); ///< a playlist
    inline static const QString APP_TYPE = QStringLiteral("5"); ///< a page
    inline static const QString SLIDER_VALUE_TYPE = QStringLiteral("6"); ///< sets a slider to the value in `data`

    static void registerMetaTypes();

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

    /// As it stands in the hotkeys file: type/id/data/color. The id may hold slashes, the data may not.
    QString toString() const;
    /// Invalid when the text is no binding.
    static zqShortcutItem fromString(const QString& text);
    /// For messages and the log.
    QString toNiceString() const;

    friend QDataStream& operator<<(QDataStream& stream, const zqShortcutItem& item);
    friend QDataStream& operator>>(QDataStream& stream, zqShortcutItem& item);

private:
    QString m_id;
    QString m_type = VISUALIZER_TYPE;
    int m_color = -1; ///< pad colour: 0 none, 1 green, 3 red, 5 yellow, -1 unset
    QString m_data; ///< the value of a slider-value binding
};
Q_DECLARE_METATYPE(zqShortcutItem)
