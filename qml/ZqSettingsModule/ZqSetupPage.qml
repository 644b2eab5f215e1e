import QtQuick 2.15
import ZqBaseModule 1.0

/// A page of the settings. Rows stand apart where there is room.
ZqPage {
    readonly property int rowSpacing: height > 600 ? 20 : zqStyle.spacing

    spacing: rowSpacing
}
