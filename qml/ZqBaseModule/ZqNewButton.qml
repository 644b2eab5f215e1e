import QtQuick 2.15

/// A button of a bar: an icon, with or without a text.
ZqBaseButton {
    flat: true
    icon.color: !enabled || isOn || text ? foreground : hovered ? zqStyle.textColor : zqStyle.secondaryTextColor
    horizontalPadding: text ? 10 : 6
}
