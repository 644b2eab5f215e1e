import QtQuick 2.15
import QtQuick.Layouts 1.15

/// A switch with its text, as wide as its column.
ZqSwitch {
    Layout.fillWidth: true
}
