import QtQuick 2.15
import ZqBaseModule 1.0

/// Shows the effect list beside the page, or gives the page the whole width. For the bar's `rightCornerPanelLayout`.
ZqNewButton {
    property bool isFxVisible: true

    // A new playlist stands in their place.
    visible: isFxVisible && !mainWindow.isEffectPage && !center.isPlaylistBeside
    uniqueId: "global_toggleEffectList"
    source: "qrc:/image/split.svg"
    toolTip: mainWindow.isEffectSplitPage ? qsTr("Hide Effects") : qsTr("Show Effects")
    isOn: mainWindow.isEffectSplitPage
    onClicked: mainWindow.isEffectSplitPage = !mainWindow.isEffectSplitPage
}
