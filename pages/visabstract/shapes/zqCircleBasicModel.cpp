#include "zqCircleBasicModel.h"

zqCircleBasicModel::zqCircleBasicModel(QObject* parent)
    : zqVisAbstractModel(parent)
    , m_elements{addRosette("A"), addRosette("B"), addRosette("C")}
{
    m_audioLink->setValueList({"None", "Element A Scale", "Element A/B Scale", "Element A/B/C Scale"}, 1);
    m_bpmLink->setValueList({"None", "Rotation A/B/C"});
    m_colorLink->setValueList({"No link with color", "Audio Signal"});

    connect(this, &zqCircleBasicModel::changed, this, &zqCircleBasicModel::updateTexts);
    updateTexts();
}

zqCircleBasicModel::Element zqCircleBasicModel::addRosette(const QString& letter)
{
    const Element element{
        addParameter(tr("Geometry"), "dialGeometry" + letter, {0, 40}, {0, 10}),
        addParameter(tr("Rotate X"), "dialRotateX" + letter, {-100, 100}, {-40, 40}),
        addParameter(tr("Rotate Y"), "dialRotateY" + letter, {-100, 100}, {-40, 40}),
    };
    addElement("elt_" + letter.toLower(), tr("Element %1").arg(letter), letter,
        {element.geometry, element.rotateX, element.rotateY});
    return element;
}

zqCircleBasicData zqCircleBasicModel::getData() const
{
    zqCircleBasicData data{baseData(), {}};
    for (size_t i = 0; i < m_elements.size(); ++i) {
        const Element& element = m_elements[i];
        data.elements[i] = {element.geometry->get_value(), element.rotateX->get_value(), element.rotateY->get_value()};
    }
    return data;
}

void zqCircleBasicModel::updateTexts()
{
    const zqCircleBasicData data = getData();
    for (const Element& element : m_elements) {
        element.geometry->update_text(QString::number(element.geometry->get_value()));
        for (zqVisAbstractObject* rotate : {element.rotateX, element.rotateY})
            rotate->update_text(data.speed(rotate->get_value()).text());
    }
}
