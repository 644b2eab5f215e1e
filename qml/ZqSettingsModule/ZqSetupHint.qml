import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A sentence that explains the controls beside it.
ZqStateText {
    Layout.fillWidth: true
    horizontalAlignment: Text.AlignLeft
}
