import QtQuick 2.15
import QtQuick.Layouts 1.15

/// Controls side by side in columns of the same width.
GridLayout {
    Layout.fillWidth: true
    columns: 2
    columnSpacing: 28
    /// As between the rows of the page.
    rowSpacing: parent ? parent.spacing : zqStyle.spacing
}
