import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.MenuItem {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: zqStyle.buttonHeight
    leftPadding: checkable ? 34 : 12
    rightPadding: subMenu ? 34 : 12
    spacing: 10
    icon.width: zqStyle.iconSize
    icon.height: zqStyle.iconSize
    icon.color: enabled ? zqStyle.secondaryTextColor : zqStyle.disabledTextColor

    contentItem: IconLabel {
        alignment: Qt.AlignLeft | Qt.AlignVCenter
        spacing: control.spacing
        icon: control.icon
        text: control.text
        font: control.font
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    }

    indicator: ZqCheckMark {
        x: 8
        y: (control.height - height) / 2
        visible: control.checkable
        isChecked: control.checked
    }

    arrow: IconImage {
        x: control.width - width - 10
        y: (control.height - height) / 2
        visible: !!control.subMenu
        source: "qrc:/image/next.svg"
        sourceSize: Qt.size(14, 14)
        color: zqStyle.secondaryTextColor
    }

    background: Rectangle {
        radius: zqStyle.radius - 2
        color: control.highlighted ? zqStyle.controlHoverColor : "transparent"
    }
}
