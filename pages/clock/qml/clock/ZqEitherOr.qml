import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A choice between two, both in sight.
RowLayout {
    id: choice

    property alias first: firstButton.text
    property alias second: secondButton.text
    property bool isSecond: false

    signal chosen(bool isSecondChosen)

    Layout.fillWidth: true
    spacing: zqStyle.spacing

    component Choice: ZqButton {
        Layout.fillWidth: true
        Layout.preferredWidth: 1 // both alike
    }

    Choice {
        id: firstButton

        isOn: !choice.isSecond
        onClicked: choice.chosen(false)
    }

    Choice {
        id: secondButton

        isOn: choice.isSecond
        onClicked: choice.chosen(true)
    }
}
