import QtQuick 2.15

/// The parts of the new effect, in the order in which they run.
ZqCustomFxPanel {
    buttonId: "customEffect_remove"
    buttonSource: "qrc:/image/minus.svg"
    buttonToolTip: qsTr("Take the chosen effect out")
    canMove: true
    emptyText: qsTr("Double-click effects, or drag them here.\nThey run one after the other, and you see it at once.")
}
