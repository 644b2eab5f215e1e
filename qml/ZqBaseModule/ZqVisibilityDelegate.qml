import QtQuick 2.15
import QtQuick.Layouts 1.15

/// A row of controls that a page lends to a bar or to the control panel. Bind `isVisible` to the page's `visible`, or
/// the controls stay when another page comes.
RowLayout {
    property bool isVisible: true

    visible: isVisible
    spacing: zqStyle.bottomBarMargin
    Layout.fillWidth: true
}
