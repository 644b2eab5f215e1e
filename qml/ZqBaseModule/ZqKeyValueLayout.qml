import QtQuick 2.15
import QtQuick.Layouts 1.15

/// A name and what it stands for, on one line.
RowLayout {
    property alias key: keyText.text
    property alias value: valueText.text

    spacing: zqStyle.spacing

    ZqSetupText {
        id: keyText

        Layout.fillWidth: true
    }

    ZqText { id: valueText }
}
