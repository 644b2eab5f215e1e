#pragma once

#include "drawTools.h"
#include "zqProjectionScene.h"

#include <QObject>

/// The drawing of the drawing page: its finished layers, which of them is selected, the shapes that are being drawn,
/// and the cursor.
class zqDrawScene : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    const zqProjectionScene& scene() const { return m_scene; }
    int layerCount() const { return int(m_scene.layers.size()); }
    /// Null while none is selected.
    const zqProjectionLayer* selectedLayer() const;

    /// The selection stays where it is.
    void addLayer(zqProjectionLayer layer);
    zqProjectionLayer takeLastLayer();
    /// Also takes the shapes that are being drawn.
    void clear();

    /// Layers to be: a line may be clicked together for long, and must not be lost in a crash.
    void setUnfinished(std::vector<zqProjectionLayer> layers);
    /// The drawing with these.
    zqProjectionScene whole() const;

    /// Calls change(layer) for a layer; false when there is none at the index.
    template <class Change> bool changeLayer(int index, Change change)
    {
        if (index < 0 || index >= layerCount())
            return false;
        change(m_scene.layers[size_t(index)]);
        emit layersChanged();
        emit changed();
        return true;
    }

    /// @name Through all layers and, between the last and the first, none
    void selectNext();
    void selectPrevious();

    void setCurrentLines(std::vector<PointVector> lines);
    /// In laser coordinates.
    void moveCursor(float x, float y);
    void showCursor(bool isShown);

signals:
    void changed();
    /// Something of what a file keeps. Comes before `changed`.
    void layersChanged();

private:
    void select(int index);
    void onLayersChanged();

    zqProjectionScene m_scene;
    std::vector<zqProjectionLayer> m_unfinished;
};
