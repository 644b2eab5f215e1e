import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.DialogButtonBox {
    id: control

    implicitWidth: contentWidth + leftPadding + rightPadding
    implicitHeight: zqStyle.buttonHeight + topPadding + bottomPadding
    contentWidth: contentItem.contentWidth
    spacing: 8
    padding: 20
    topPadding: 0
    alignment: Qt.AlignRight

    delegate: Button {
        highlighted: T.DialogButtonBox.buttonRole === T.DialogButtonBox.AcceptRole
            || T.DialogButtonBox.buttonRole === T.DialogButtonBox.YesRole
    }

    contentItem: ListView {
        implicitWidth: contentWidth
        model: control.contentModel
        spacing: control.spacing
        orientation: ListView.Horizontal
        boundsBehavior: Flickable.StopAtBounds
    }

    background: Item { }
}
