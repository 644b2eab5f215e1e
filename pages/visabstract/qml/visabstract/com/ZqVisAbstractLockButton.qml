import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Locks a whole group of parameters, or the choice of the generator: "Randomize" leaves it as it is.
ZqButton {
    property var localModel
    property int lockedMode

    Layout.fillWidth: true
    Layout.preferredWidth: 1
    horizontalPadding: 8
    uniqueId: "modelLockButton_" + lockedMode
    text: qsTr("Lock ") + localModel.lockModesTitles[lockedMode]
    isOn: localModel.lockedModes[lockedMode]
    onClicked: localModel.toggleLockedMode(lockedMode)
}
