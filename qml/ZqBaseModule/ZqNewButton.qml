import QtQuick 2.15
import QtQuick.Controls 2.15

/// A button of a bar: an icon, with or without a text.
ZqBaseButton {
    /// Says what the icon means where the bar has room. Elsewhere the tool tip comes at once.
    property string word

    text: word && bottomBar.hasRoomForWords ? word : ""
    hotkeyTitle: word ? toolTip : text || toolTip
    ToolTip.delay: word ? 0 : 500
    flat: true
    icon.color: !enabled || isOn || text ? foreground : hovered ? zqStyle.textColor : zqStyle.secondaryTextColor
    horizontalPadding: text ? 10 : 6
}
