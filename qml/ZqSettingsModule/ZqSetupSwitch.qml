import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A switch of a settings page, as wide as its column.
ZqSwitch {
    Layout.fillWidth: true
    Layout.preferredWidth: 1
}
