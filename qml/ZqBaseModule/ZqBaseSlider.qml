import QtQuick 2.15
import QtQuick.Controls 2.15

/// The base of `ZqSlider` and `ZqColorSlider`: a slider that moves one number property of an object, and follows it.
/// The object's `min_` and `max_` properties are its limits; without them `from` and `to` are.
Slider {
    id: slider

    property var bindedTarget: original ? original.bindedTarget : null
    property string bindedProperty: original ? original.bindedProperty : ""
    /// Names the slider for hotkeys, links and the control panel; unique in the program.
    property string uniqueId
    /// Whether the slider can move by itself, with the beat or the seconds.
    property bool hasMapping: !original
    /// A copy on the control panel follows this slider.
    property var original: null
    property string title: original ? original.fullTitle : ""
    /// Its name where its page isn't in sight: on the control panel, in pop-ups and messages.
    property string fullTitle: title
    /// The value in words, shown beside the title.
    property string toolTip: original ? original.toolTip : ""
    /// The native side of the slider; null until it is there.
    property var sliderObject: original ? original.sliderObject : null

    readonly property bool isBound: !!bindedTarget && !!bindedProperty

    objectName: uniqueId
    enabled: !original || original.enabled
    // Of the arrow keys, which it has when Tab chose it. A drag would keep to the steps, too.
    stepSize: isBound && !bindedTarget.isRealProperty(bindedProperty) ? 1
        : visualFocus ? Math.abs(to - from) / 100 : 0
    from: limit("min_", original ? original.from : 0)
    to: limit("max_", original ? original.to : 100)

    function limit(prefix, otherwise) {
        const own = isBound ? bindedTarget[prefix + bindedProperty] : undefined
        return own === undefined ? otherwise : own
    }

    /// The target whose value the slider shows. While the limits of another one settle, the value changes by itself:
    /// only what comes later is the user's, or a link's.
    property var settledTarget: null

    onValueChanged: if (isBound && settledTarget === bindedTarget && bindedTarget[bindedProperty] !== value)
        bindedTarget.setProperty(bindedProperty, value)

    onBindedTargetChanged: if (isComplete) Qt.callLater(settle)
    property bool isComplete: false
    Component.onCompleted: {
        isComplete = true
        settle()
    }

    // The native side moves the slider from now on; a copy follows its original.
    function settle() {
        if (!original && sliderObject)
            sliderObject.init(slider)
        else if (!original && isBound)
            sliderObject = setup.sliderManager.add(slider)
        settledTarget = bindedTarget
    }
}
