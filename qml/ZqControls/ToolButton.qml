import QtQuick 2.15

Button {
    flat: true
    horizontalPadding: text ? 10 : 6
}
