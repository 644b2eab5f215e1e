import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What a service in the web is doing, or what went wrong.
ZqStateText {
    property var service
    property string busyText: qsTr("Loading...")

    Layout.fillWidth: true
    text: service.isLoading ? busyText : service.errorText
}
