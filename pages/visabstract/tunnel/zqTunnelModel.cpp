#include "zqTunnelModel.h"

#include "zqRandomGenerator.h"

zqTunnelModel::zqTunnelModel(QObject* parent)
    : zqVisAbstractModel(parent)
    , m_speed(addParameter(tr("Speed"), "dialSpeedA", {-100, 100}, {-100, 100}))
    , m_geometry(addParameter(
          tr("Geometry"), "dialGeometryA", {0, zqTunnelElementData::Circle}, {0, zqTunnelElementData::Circle}))
    , m_scale(addParameter(tr("Scale"), "dialScaleA", {20, 100}, {80, 100}, 100))
    , m_rotate{addParameter(tr("Rotate X"), "dialRotateXA", {-100, 100}, {-40, 40}),
          addParameter(tr("Rotate Y"), "dialRotateYA", {-100, 100}, {-40, 40}),
          addParameter(tr("Rotate Z"), "dialRotateZA", {-100, 100}, {-40, 40})}
    , m_frequencyLink(
          addAudioList(tr("Frequency link"), "frequencyLink", {"No link", "Link with geometry"}, m_colorLink))
{
    addElement(
        "elt_a", tr("Tunnel"), tr("Tunnel"), {m_speed, m_geometry, m_scale, m_rotate[0], m_rotate[1], m_rotate[2]});
    m_audioLink->setValueList({"None", "Scale"});
    m_bpmLink->setValueList({"None", "Rotation X", "Rotation Y", "Rotation Z", "Rotation X/Y/Z"});
    m_colorLink->setValueList({"No link with color", "Audio Signal"});
    m_echoNumber->setRandomRange({1, 8});
    m_echoOffset->setRandomRange({1, 100});

    connect(this, &zqTunnelModel::changed, this, &zqTunnelModel::updateTexts);
    updateTexts();
}

/// Rings in two colours and rings of a steady size come more often than their share.
void zqTunnelModel::randomize()
{
    zqVisAbstractModel::randomize();
    const auto isLucky = [](int tenths) {
        return zqRandomGenerator::instance()->generate(1, 10) <= tenths;
    };
    if (isLucky(3) && !m_numberBand->get_locked())
        m_numberBand->set_value(2);
    if (isLucky(4) && !m_audioLink->get_locked())
        m_audioLink->set_value(0);
}

zqTunnelData zqTunnelModel::getData() const
{
    return {baseData(),
        {m_geometry->get_value(), m_scale->get_value(), m_speed->get_value(),
            {m_rotate[0]->get_value(), m_rotate[1]->get_value(), m_rotate[2]->get_value()}},
        m_frequencyLink->get_value()};
}

void zqTunnelModel::updateTexts()
{
    m_geometry->update_text(geometryText());
    for (zqVisAbstractObject* object : {m_scale, m_speed})
        object->update_text(QString::number(object->get_value()) + "%");
    const zqTunnelData data = getData();
    for (int axis = 0; axis < int(m_rotate.size()); ++axis)
        m_rotate[axis]->update_text(data.rotateSpeed(axis).text());
}

QString zqTunnelModel::geometryText() const
{
    if (m_frequencyLink->get_value() != 0)
        return tr("linked with frequencies");
    const int geometry = m_geometry->get_value();
    return geometry == zqTunnelElementData::Circle ? tr("circle") : QString::number(geometry + 3);
}
