import QtQuick 2.15

/// A button with a text. Unfilled ones are for the lesser choice.
ZqBaseButton {
    property bool filled: true

    flat: !filled
    implicitWidth: Math.max(80, implicitContentWidth + leftPadding + rightPadding)
    font.weight: Font.Medium
}
