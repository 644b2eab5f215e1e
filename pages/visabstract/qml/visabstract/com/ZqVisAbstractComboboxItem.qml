import QtQuick 2.15
import ZqBaseModule 1.0

ZqVisAbstractItemLayout {
    id: item

    ZqLabeledCombobox {
        title: item.parameter.title
        model: item.parameter.valueList
        currentIndex: item.parameter.value
        onActivated: item.parameter.value = index
    }
}
