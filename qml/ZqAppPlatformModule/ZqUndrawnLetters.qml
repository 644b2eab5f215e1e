import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Tells which letters of an entry the laser leaves out.
ZqStateText {
    property string entry
    property int fontIndex: appObject.fontCtrl.currentFontIndex

    readonly property string letters: undrawnLetters(entry, fontIndex)

    Layout.fillWidth: true
    horizontalAlignment: Text.AlignLeft
    visible: letters !== ""
    text: qsTr("These letters can't be drawn: %1").arg(letters)
}
