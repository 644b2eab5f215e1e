#include "zqAutoDrawModel.h"

zqAutoDrawModel::zqAutoDrawModel(QObject* parent)
    : zqVisAbstractModel(parent)
    // Hotkeys hold the ids, the odd one of the last drawer as well.
    , m_drawers{addDrawer("A", "drawer_a", 100), addDrawer("B", "drawer_b", 100), addDrawer("C", "drawer_s", 10)}
    , m_rayTiming(addAudioList(tr("Ray Timing Var"), "rayTimingVariationLink",
          {"Instant", "Every 1 beat", "Every 2 beats", "Every 4 beats"}, m_audioTreatment))
    , m_signDrawChange(addAudioList(tr("Change draw signs"), "signDrawChange", m_signChange->valueList(), m_colorLink))
{
    m_audioLink->setValueList({"None", "Ray Drawer A", "Ray Drawer B", "Ray Drawer C", "Ray Drawer ABC"}, 2);
    m_bpmLink->setValueList({"None", "Rotation ABC", "Draw Rotation ABC"});
    m_colorLink->setValueList({"No link with color", "Audio Signal", "Same as BPM link"});

    connect(this, &zqAutoDrawModel::changed, this, &zqAutoDrawModel::updateTexts);
    updateTexts();
}

/// The last one limits what chance may give.
zqAutoDrawModel::Drawer zqAutoDrawModel::addDrawer(const QString& letter, const QString& id, int maxVariation)
{
    const auto addSpeed = [&](const QString& title, const QString& key, int max) {
        return addParameter(title, key + letter, {-100, 100}, {-max, max});
    };
    const Drawer drawer{
        addParameter(tr("Ray variation"), "dialRayVariation" + letter, {0, 100}, {0, maxVariation}),
        {addSpeed(tr("Rotate Draw X"), "dialRotateDrawX", 100), addSpeed(tr("Rotate Draw Y"), "dialRotateDrawY", 100)},
        {addSpeed(tr("Rotate X"), "dialRotateX", 25), addSpeed(tr("Rotate Y"), "dialRotateY", 25),
            addSpeed(tr("Rotate Z"), "dialRotateZ", 25)},
    };
    addElement(id, tr("Drawer%1").arg(letter), tr("Drawer%1").arg(letter),
        {drawer.rayVariation, drawer.draw[0], drawer.draw[1], drawer.rotate[0], drawer.rotate[1], drawer.rotate[2]});
    return drawer;
}

zqAutoDrawComData zqAutoDrawModel::getData() const
{
    zqAutoDrawComData data{baseData(), {}, m_signDrawChange->get_value(), m_rayTiming->get_value()};
    for (size_t i = 0; i < m_drawers.size(); ++i) {
        const auto& [variation, draw, rotate] = m_drawers[i];
        data.drawers[i] = {variation->get_value(), {draw[0]->get_value(), draw[1]->get_value()},
            {rotate[0]->get_value(), rotate[1]->get_value(), rotate[2]->get_value()}};
    }
    return data;
}

void zqAutoDrawModel::updateTexts()
{
    const zqAutoDrawComData data = getData();
    for (int i = 0; i < int(m_drawers.size()); ++i) {
        const auto& [variation, draw, rotate] = m_drawers[i];
        variation->update_text(QString::number(variation->get_value()) + "%");
        for (int axis = 0; axis < int(draw.size()); ++axis)
            draw[axis]->update_text(data.drawSpeed(i, axis).text());
        for (int axis = 0; axis < int(rotate.size()); ++axis)
            rotate[axis]->update_text(data.rotateSpeed(i, axis).text());
    }
}
