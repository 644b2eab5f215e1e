import QtQuick 2.15
import QtQuick.Controls 2.15 as C
import QtQuick.Templates 2.15 as T

T.ScrollView {
    id: control

    implicitWidth: contentWidth + leftPadding + rightPadding
    implicitHeight: contentHeight + topPadding + bottomPadding

    C.ScrollBar.vertical: C.ScrollBar {
        parent: control
        x: control.width - width
        height: control.height
        active: control.C.ScrollBar.horizontal.active
    }

    C.ScrollBar.horizontal: C.ScrollBar {
        parent: control
        y: control.height - height
        width: control.width
        active: control.C.ScrollBar.vertical.active
    }
}
