#include "zqSimulatorItem.h"

#include "zqPointRate.h"
#include "zqSimulatorEngine.h"
#include "zqSimulatorGrid.h"

#include <QPainter>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QtQml>

#include <algorithm>
#include <optional>

static QPointer<zqSimulatorEngine> sharedEngine;

/// A busy machine is late with its frames, and a picture that blinks meanwhile would look like a fault of the show: the
/// last one stays so long. Content that is dark sends dark points, and an output that has stopped still fades.
static constexpr float LongestDelay = 0.25f;

// Milliseconds between two pictures. There is a new one when the beam has drawn a frame.
static constexpr int ShortestInterval = 17;
static constexpr int LongestInterval = 50; ///< when no frame comes, what was lit fades
static constexpr int RetryInterval = 5; ///< while the window is busy with the last one

void zqSimulatorItem::registerType(zqSimulatorEngine* engine)
{
    sharedEngine = engine;
    qmlRegisterType<zqSimulatorItem>("Corvane", 1, 0, "ZqSimulatorItem");
}

zqSimulatorItem::zqSimulatorItem(QQuickItem* parent)
    : QQuickItem(parent)
    , m_engine(sharedEngine)
{
    setFlag(ItemHasContents);
    m_thread.setMaxThreadCount(1);
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setSingleShot(true);
    m_sinceLast.start();
    connect(&m_timer, &QTimer::timeout, this, &zqSimulatorItem::refresh);
    if (m_engine)
        connect(m_engine->grid(), &zqSimulatorGrid::changed, this, &zqSimulatorItem::repaintBackground);
    followState();
}

void zqSimulatorItem::setRunning(bool running)
{
    if (running == m_isRunning)
        return;
    m_isRunning = running;
    followState();
    emit runningChanged();
}

void zqSimulatorItem::setBackgroundColor(const QColor& color)
{
    m_backgroundColor = color;
    repaintBackground();
    emit colorsChanged();
}

void zqSimulatorItem::setGridColor(const QColor& color)
{
    m_gridColor = color;
    repaintBackground();
    emit colorsChanged();
}

void zqSimulatorItem::itemChange(ItemChange change, const ItemChangeData& data)
{
    if (change == ItemVisibleHasChanged)
        followState();
    QQuickItem::itemChange(change, data);
}

void zqSimulatorItem::geometryChanged(const QRectF& now, const QRectF& before)
{
    QQuickItem::geometryChanged(now, before);
    paint();
}

void zqSimulatorItem::followState()
{
    m_timer.stop();
    if (!m_engine)
        return;
    disconnect(m_engine, &zqSimulatorEngine::pictureCame, this, &zqSimulatorItem::refresh);
    if (!m_isRunning || !isVisible())
        return;
    connect(m_engine, &zqSimulatorEngine::pictureCame, this, &zqSimulatorItem::refresh);
    refresh();
}

bool zqSimulatorItem::isShown() const
{
    return m_engine && isVisible() && window() && window()->isExposed();
}

void zqSimulatorItem::refresh()
{
    m_timer.start(LongestInterval);
    if (!isShown())
        return;
    const auto early = int(std::max<qint64>(0, ShortestInterval - m_sinceLast.elapsed())); // after weeks, too
    if (early > 0 || m_isPainting || m_isNew)
        return m_timer.start(std::max(early, RetryInterval));
    const float age = m_engine->latest(m_points, unsigned(zqLightPainter::Seconds * zqPointRate));
    m_age = std::max(0.0f, age - LongestDelay);
    const bool isLit = m_age < zqLightPainter::Seconds
        && std::any_of(m_points.begin(), m_points.end(), [](const zqVertex& point) { return !point.isBlank(); });
    if (isLit || m_isGlowing || m_isBackgroundOld || pictureSize() != m_size)
        paint();
}

void zqSimulatorItem::repaintBackground()
{
    m_isBackgroundOld = true;
    paint();
}

QSize zqSimulatorItem::pictureSize() const
{
    const QSize size = (QSizeF(width(), height()) * window()->effectiveDevicePixelRatio()).toSize();
    return std::max(size.width(), size.height()) <= LargestPicture
        ? size
        : size.scaled(LargestPicture, LargestPicture, Qt::KeepAspectRatio);
}

zqSimulatorItem::Wall zqSimulatorItem::wall() const
{
    const zqSimulatorGrid* grid = m_engine->grid();
    return {m_size, m_backgroundColor, m_gridColor, grid->isEnabled() ? grid->lines() : zqVertexFrame()};
}

QImage zqSimulatorItem::Wall::picture() const
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(color);
    if (grid.empty())
        return image;

    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(gridColor);
    const QPointF centre = QRectF(QPointF(), size).center();
    const qreal scale = std::min(size.width(), size.height()) / 2.0 - 0.5;
    const auto place = [&](const zqVertex& point) {
        return centre + QPointF(point.x(), -point.y()) * scale;
    };
    for (size_t i = 0; i + 1 < grid.size(); i += 2)
        painter.drawLine(place(grid[i]), place(grid[i + 1]));
    return image;
}

/// Orders a picture of the latest points. Whatever changes while one is painted is seen when that is done.
void zqSimulatorItem::paint()
{
    if (m_isPainting || !isShown() || pictureSize().isEmpty())
        return;
    m_isPainting = true;
    std::optional<Wall> newWall;
    if (m_isBackgroundOld || pictureSize() != m_size) {
        m_size = pictureSize();
        newWall = wall();
        m_isBackgroundOld = false;
    }
    const float step = float(m_sinceLast.restart()) / 1000;
    m_thread.start([=] {
        if (newWall)
            m_painter.setBackground(newWall->picture());
        const QImage picture = m_painter.paint(m_points, m_age, step);
        const bool isGlowing = m_painter.isGlowing();
        QMetaObject::invokeMethod(
            this, [=] { takePicture(picture, isGlowing); }, Qt::QueuedConnection);
    });
}

void zqSimulatorItem::takePicture(const QImage& picture, bool isGlowing)
{
    m_picture = picture;
    m_isNew = true;
    m_isGlowing = isGlowing;
    m_isPainting = false;
    update();
    if (isShown() && (m_isBackgroundOld || pictureSize() != m_size))
        paint();
}

QSGNode* zqSimulatorItem::updatePaintNode(QSGNode* old, UpdatePaintNodeData*)
{
    auto* node = static_cast<QSGImageNode*>(old);
    m_isNew = false;
    if (m_picture.isNull()) {
        delete node;
        return nullptr;
    }
    if (!node) {
        node = window()->createImageNode();
        node->setOwnsTexture(true);
    }
    node->setTexture(window()->createTextureFromImage(m_picture, QQuickWindow::TextureIsOpaque));
    node->setRect(boundingRect());
    const bool isScaled = std::max(m_picture.width(), m_picture.height()) == LargestPicture;
    node->setFiltering(isScaled ? QSGTexture::Linear : QSGTexture::Nearest);
    return node;
}
