import QtQuick 2.15
import QtQuick.Layouts 1.15

/// Pages of which one is shown: by `currentIndex`, or by its object name.
StackLayout {
    readonly property Item currentPage: currentIndex < 0 ? null : children[currentIndex] || null

    /// False when no page has that object name.
    function activatePage(name) {
        for (let i = 0; i < children.length; ++i) {
            if (children[i].objectName === name) {
                currentIndex = i
                return true
            }
        }
        return false
    }
}
