import QtQuick 2.15

/// Every effect there is.
ZqCustomFxPanel {
    title: qsTr("All effects")
    buttonId: "customEffect_add"
    buttonSource: "qrc:/image/plus.svg"
    buttonToolTip: qsTr("Add the chosen effect")
}
