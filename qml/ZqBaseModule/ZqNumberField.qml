import QtQuick 2.15

/// A text field for a number, which may have decimals.
ZqTextField {
    property alias lowest: range.bottom
    property alias highest: range.top
    property alias decimals: range.decimals

    validator: DoubleValidator {
        id: range

        notation: DoubleValidator.StandardNotation
        locale: "C"
    }
    // Many countries write a comma, and their keyboards have one among the digits.
    onTextEdited: {
        const cursor = cursorPosition
        if (text.includes(",")) {
            text = text.replace(",", ".")
            cursorPosition = cursor
        }
    }
}
