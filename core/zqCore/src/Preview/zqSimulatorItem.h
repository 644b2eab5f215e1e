#pragma once

#include "zqLightPainter.h"

#include <QColor>
#include <QElapsedTimer>
#include <QPointer>
#include <QQuickItem>
#include <QTimer>

class QSGImageNode;
class zqSimulatorEngine;

/// The live preview: what the beam does right now, as light on a dark wall. `ZqSimulatorItem` in QML.
/// The square from -1 to 1 fills the shorter side and stands in the middle.
class zqSimulatorItem : public QQuickItem
{
    Q_OBJECT
    /// While false, the last picture stays.
    Q_PROPERTY(bool running MEMBER m_isRunning WRITE setRunning NOTIFY runningChanged)
    Q_PROPERTY(QColor backgroundColor MEMBER m_backgroundColor WRITE setBackgroundColor NOTIFY colorsChanged)
    Q_PROPERTY(QColor gridColor MEMBER m_gridColor WRITE setGridColor NOTIFY colorsChanged)
public:
    static constexpr int RepaintInterval = 17; ///< milliseconds: at most 60 pictures a second
    static constexpr int LargestPicture = 1000; ///< pixels along the longer side; larger items are scaled up

    explicit zqSimulatorItem(QQuickItem* parent = nullptr);

    /// Makes the type known to QML; its items show this engine.
    static void registerType(zqSimulatorEngine* engine);

    void setRunning(bool running);
    void setBackgroundColor(const QColor& color);
    void setGridColor(const QColor& color);

signals:
    void runningChanged();
    void colorsChanged();

protected:
    QSGNode* updatePaintNode(QSGNode* old, UpdatePaintNodeData*) override;
    void itemChange(ItemChange change, const ItemChangeData& data) override;

private:
    void followState();
    void refresh();
    void repaintBackground();
    void showPicture(QSGImageNode* node, const QImage& picture);
    QSize pictureSize() const;
    QImage background(const QSize& size) const;

    QPointer<zqSimulatorEngine> m_engine;
    zqLightPainter m_painter;
    zqVertexFrame m_points; ///< the beam's latest past
    float m_age = 0; ///< of its last point, seconds
    QTimer m_timer;
    QElapsedTimer m_sinceLast;
    bool m_isRunning = true;
    bool m_isBackgroundOld = true;
    QSize m_size; ///< of the picture
    QColor m_backgroundColor{5, 5, 8};
    QColor m_gridColor{38, 42, 52};
};
