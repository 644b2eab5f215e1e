#include "zqSurfRevModel.h"

zqSurfRevModel::zqSurfRevModel(QObject* parent)
    : zqVisAbstractModel(parent)
    , m_screw(addParameter(tr("Screw"), "dialScrewA", {0, 100}, {0, 100}))
    , m_form(addParameter(tr("Form"), "dialFormA", {0, 100}, {0, 100}))
    , m_rotateY(addParameter(tr("Rotate Y"), "dialRotateYA", {-100, 100}, {-40, 40}))
    , m_rotateZ(addParameter(tr("Rotate Z"), "dialRotateZA", {-100, 100}, {-40, 40}))
{
    addElement("elt_a", tr("Surface"), tr("Surface"), {m_screw, m_form, m_rotateY, m_rotateZ});
    m_audioLink->setValueList({"None", "Surface Scale"});
    m_bpmLink->setValueList({"None", "Rotation Y", "Rotation Z", "Speed", "All"});
    m_colorLink->setValueList({"No link with color", "Audio Signal"});
    m_echoNumber->setRandomRange({3, 8});

    connect(this, &zqSurfRevModel::changed, this, &zqSurfRevModel::updateTexts);
    updateTexts();
}

zqSurfRevData zqSurfRevModel::getData() const
{
    return {baseData(), {m_screw->get_value(), m_form->get_value(), m_rotateY->get_value(), m_rotateZ->get_value()}};
}

void zqSurfRevModel::updateTexts()
{
    for (zqVisAbstractObject* object : {m_screw, m_form})
        object->update_text(QString::number(object->get_value()));
    const zqSurfRevData data = getData();
    m_rotateY->update_text(data.rotateYSpeed().text());
    m_rotateZ->update_text(data.rotateZSpeed().text());
}
