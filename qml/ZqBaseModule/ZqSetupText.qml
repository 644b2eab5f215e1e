import QtQuick 2.15

/// The quiet name of a control.
ZqText {
    color: enabled ? zqStyle.secondaryTextColor : zqStyle.disabledTextColor
}
