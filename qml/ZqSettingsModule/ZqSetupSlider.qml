import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A slider of a settings page: as wide as its column, with the value beside its title.
ZqSlider {
    property string unit

    Layout.fillWidth: true
    Layout.preferredWidth: 1
    toolTip: Math.round(value) + unit
}
