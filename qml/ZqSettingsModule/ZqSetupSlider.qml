import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A slider of a settings page: as wide as its column, with the value beside its title.
ZqSlider {
    property string unit

    /// A `zqProjectorSetup`, when each projector has such a slider.
    property var projector: null

    readonly property string place: !projector ? ""
        : projector.projectorId ? " 2" : laserController.isSecondTaken ? " 1" : ""

    fullTitle: title + place

    Layout.fillWidth: true
    Layout.preferredWidth: 1
    toolTip: Math.round(value) + unit
}
