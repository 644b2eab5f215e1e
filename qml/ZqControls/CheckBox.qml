import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.CheckBox {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: Math.max(zqStyle.buttonHeight, implicitContentHeight)
    spacing: 10
    focusPolicy: Qt.TabFocus

    indicator: ZqCheckMark {
        x: control.leftPadding
        y: (control.height - height) / 2
        isChecked: control.checkState === Qt.Checked
        isPartial: control.checkState === Qt.PartiallyChecked
        isHovered: control.hovered
        hasFocus: control.visualFocus
        opacity: control.enabled ? 1 : 0.4
    }

    contentItem: CheckLabel {
        leftPadding: control.indicator.width + (control.text ? control.spacing : 0)
        text: control.text
        font: control.font
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    }
}
