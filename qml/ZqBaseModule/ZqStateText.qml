import QtQuick 2.15

/// Stands in place of content: what is loading, or what would fill the place and how.
ZqText {
    color: zqStyle.hintColor
    horizontalAlignment: Text.AlignHCenter
    wrapMode: Text.Wrap
    lineHeight: 1.35
}
