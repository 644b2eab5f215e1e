import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// The user's own texts, of which one runs.
ZqPage {
    id: page

    readonly property var service: appObject.text

    scrollableContent: [
        ZqTitleText { text: qsTr("Add Text") },

        ZqTextField {
            id: newText

            readonly property string entry: text.trim()

            Layout.fillWidth: true
            // Without the keys the next letters of who types on would be hotkeys.
            readOnly: page.service.items.length >= page.service.MAX_TEXTS
            placeholderText: readOnly ? qsTr("Remove a text to add another") : qsTr("Enter Text Here")
            // The next page would take the letters for hotkeys.
            onActiveFocusChanged: if (activeFocus) autoPlayCtrl.global.waitForTyping()
            onTextEdited: autoPlayCtrl.global.waitForTyping()
            onAccepted: if (addButton.enabled) addButton.press()
        },

        ZqUndrawnLetters { entry: newText.entry },

        RowLayout {
            spacing: zqStyle.spacing

            ZqButton {
                id: addButton

                uniqueId: "infoTextLayout_add"
                text: qsTr("Add")
                toolTip: qsTr("Add it to the texts below")
                highlighted: true
                enabled: !newText.readOnly && newText.entry !== ""
                onClicked: {
                    page.service.addText(newText.entry)
                    newText.clear()
                }
            }

            ZqButton {
                uniqueId: "infoTextLayout_save"
                text: qsTr("Save")
                toolTip: qsTr("Keep it for playlists")
                enabled: addButton.enabled
                onClicked: {
                    page.service.saveText(newText.entry)
                    newText.clear()
                }
            }
        },

        ZqButtonSeparator {
            Layout.topMargin: zqStyle.contentMargin
            Layout.bottomMargin: zqStyle.contentMargin
            horizontal: true
        },

        Repeater {
            model: page.service.MAX_TEXTS

            ColumnLayout {
                id: row

                readonly property string stored: page.service.items[index] || ""
                readonly property bool isCurrent: page.service.currentIndex === index

                spacing: zqStyle.spacing
                visible: page.service.items.length > index
                onStoredChanged: if (field.text !== stored) field.text = stored

                RowLayout {
                    spacing: zqStyle.spacing

                    Rectangle {
                        id: mark

                        Layout.preferredWidth: 3
                        Layout.fillHeight: true
                        radius: 1.5
                        color: row.isCurrent ? zqStyle.accentColor : "transparent"
                    }

                    // The laser follows each letter.
                    ZqTextField {
                        id: field

                        // Of a text that is longer than the field, unless the user is at work in it.
                        function showBeginning() { if (!focus) cursorPosition = 0 }

                        Layout.fillWidth: true
                        placeholderText: qsTr("Enter Text Here")
                        text: row.stored
                        onTextChanged: showBeginning()
                        onFocusChanged: showBeginning()
                        onTextEdited: {
                            autoPlayCtrl.global.waitForTyping()
                            page.service.currentIndex = index // autoplay may have gone on meanwhile
                            page.service.changeText(index, text)
                        }
                        onActiveFocusChanged: {
                            if (activeFocus) {
                                autoPlayCtrl.global.waitForTyping()
                                page.service.currentIndex = index
                            } else {
                                text = row.stored // a blank text is not taken
                            }
                        }
                    }

                    ZqShadowImageButton {
                        uniqueId: "infoTextLayout_removeText" + index
                        isSingle: true // the next text moves up
                        source: "qrc:/image/close.svg"
                        toolTip: qsTr("Remove Text")
                        onClicked: page.service.removeText(index)
                    }
                }

                ZqUndrawnLetters {
                    Layout.leftMargin: mark.width + row.spacing
                    entry: row.stored
                }
            }
        }
    ]
}
