import QtQuick 2.15

/// A square button with an icon alone.
ZqBaseButton {
    implicitWidth: implicitHeight
}
