import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Makes an animation of a folder of numbered drawings.
ZqPopup {
    id: popup

    property var importer
    property url folder
    readonly property bool hasFolder: folder.toString() !== ""
    readonly property string namesHelp: qsTr("If mask size is '3' and file prefix is 'seq-', then file names should be "
        + "seq-001.svg, seq-002.svg, seq-003.svg, etc.")

    width: Math.min(550, parent.width - 2 * zqStyle.contentMargin)
    title: qsTr("Import folder")

    function chooseFolder() {
        const chosen = appObject.chooseFolder()
        if (chosen.toString() === "")
            return
        folder = chosen
        prefixField.text = importer.generateFilePrefix(chosen)
        maskField.text = importer.generateMaskSize(chosen)
    }

    function apply() {
        if (importer.importFolder(folder, prefixField.text, parseInt(maskField.text), parseInt(fpsField.text),
                parseInt(bpmField.text)))
            close()
    }

    component NumberField: ZqTextField {
        property alias largest: range.top

        Layout.preferredWidth: 90
        enabled: popup.hasFolder
        maximumLength: 4
        validator: IntValidator {
            id: range

            bottom: 1
        }
    }

    component HelpButton: ZqNewButton {
        source: "qrc:/image/help.svg"
        toolTip: popup.namesHelp
    }

    content: [
        ZqSetupText { text: qsTr("Select Folder") },
        RowLayout {
            Layout.fillWidth: true
            spacing: zqStyle.spacing

            ZqTextField {
                Layout.fillWidth: true
                readOnly: true
                text: decodeURIComponent(popup.folder.toString().replace("file://", ""))
            }

            ZqButton {
                text: qsTr("Browse...")
                highlighted: !popup.hasFolder
                onClicked: popup.chooseFolder()
            }
        },
        GridLayout {
            Layout.fillWidth: true
            columns: 4
            columnSpacing: zqStyle.spacing
            rowSpacing: zqStyle.spacing

            ZqSetupText { text: qsTr("File prefix") }
            RowLayout {
                ZqTextField {
                    id: prefixField

                    Layout.preferredWidth: 120
                    enabled: popup.hasFolder
                }
                HelpButton { }
            }
            ZqSetupText { text: qsTr("Mask Size") }
            RowLayout {
                NumberField {
                    id: maskField

                    largest: 99
                }
                HelpButton { }
            }
            ZqSetupText { text: qsTr("FPS") }
            NumberField {
                id: fpsField

                largest: 180
                text: "30"
            }
            ZqSetupText { text: qsTr("BPM") }
            NumberField {
                id: bpmField

                largest: 600
                text: "60"
            }
        }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            text: qsTr("Ok")
            highlighted: true
            enabled: popup.hasFolder
            onClicked: popup.apply()
        }
    ]
}
