import QtQuick 2.15

/// A button of a bar: an icon, with or without a text.
ZqBaseButton {
    flat: true
    horizontalPadding: text ? 10 : 6
}
