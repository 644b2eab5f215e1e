#include "zqDrawScene.h"

#include <utility>

const zqProjectionLayer* zqDrawScene::selectedLayer() const
{
    const int selected = m_scene.selectedLayerIndex;
    return selected >= 0 && selected < layerCount() ? &m_scene.layers[size_t(selected)] : nullptr;
}

void zqDrawScene::addLayer(zqProjectionLayer layer)
{
    m_scene.layers.push_back(std::move(layer));
    onLayersChanged();
}

zqProjectionLayer zqDrawScene::takeLastLayer()
{
    if (m_scene.layers.empty())
        return {};
    zqProjectionLayer last = std::move(m_scene.layers.back());
    m_scene.layers.pop_back();
    onLayersChanged();
    return last;
}

void zqDrawScene::clear()
{
    m_scene = {};
    onLayersChanged();
}

void zqDrawScene::setUnfinished(std::vector<zqProjectionLayer> layers)
{
    m_unfinished = std::move(layers);
    emit layersChanged();
}

zqProjectionScene zqDrawScene::whole() const
{
    zqProjectionScene whole = m_scene;
    whole.layers.insert(whole.layers.end(), m_unfinished.begin(), m_unfinished.end());
    return whole;
}

void zqDrawScene::onLayersChanged()
{
    m_scene.selectedLayerIndex = std::min(m_scene.selectedLayerIndex, layerCount() - 1);
    emit layersChanged();
    emit changed();
}

void zqDrawScene::select(int index)
{
    m_scene.selectedLayerIndex = index;
    emit changed();
}

void zqDrawScene::selectNext()
{
    const int next = m_scene.selectedLayerIndex + 1;
    select(next < layerCount() ? next : -1);
}

void zqDrawScene::selectPrevious()
{
    const int selected = m_scene.selectedLayerIndex;
    select(selected < 0 ? layerCount() - 1 : selected - 1);
}

void zqDrawScene::setCurrentLines(std::vector<PointVector> lines)
{
    m_scene.currentItemLayer.polylines = std::move(lines);
    emit changed();
}

void zqDrawScene::moveCursor(float x, float y)
{
    m_scene.showMouseCursor = true;
    m_scene.mouseCursorX = x;
    m_scene.mouseCursorY = y;
    emit changed();
}

void zqDrawScene::showCursor(bool isShown)
{
    m_scene.showMouseCursor = isShown;
    emit changed();
}
