import QtQuick 2.15

/// A second slider for what another one moves.
Loader {
    id: copy

    /// The first slider.
    property var original

    sourceComponent: !original ? null : original.isColorSlider ? colorSlider : slider

    Component {
        id: slider

        ZqSlider {
            original: copy.original
            value: copy.original.value
        }
    }

    Component {
        id: colorSlider

        ZqColorSlider {
            original: copy.original
            value: copy.original.value
        }
    }

    // Not in the slider: a greyed one hears no mouse, and must be able to go, too.
    ZqSliderGrip {
        z: 1
        held: copy.item
    }
}
