import QtQuick 2.15

/// The heading of a page or a section.
ZqText {
    font.family: zqStyle.titleFontFamily
    font.pixelSize: zqStyle.titleSize
    font.weight: zqStyle.titleWeight
}
