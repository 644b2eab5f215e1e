#include "zqSimulatorItem.h"

#include "zqPictureTexture.h"
#include "zqSimulatorEngine.h"
#include "zqSimulatorGrid.h"

#include <QPainter>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QtQml>

#include <algorithm>

static QPointer<zqSimulatorEngine> sharedEngine;

/// A busy machine is late with its frames, and a picture that blinks meanwhile would look like a fault of the show: the
/// last one stays so long. Content that is dark sends dark points, and an output that has stopped still fades.
static constexpr float LongestDelay = 0.25f;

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
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(RepaintInterval);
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

void zqSimulatorItem::followState()
{
    if (m_isRunning && isVisible())
        m_timer.start();
    else
        m_timer.stop();
}

void zqSimulatorItem::refresh()
{
    if (!m_engine || !window() || !window()->isExposed())
        return;
    const float age = m_engine->latest(m_points, unsigned(zqLightPainter::Seconds * zqLightPainter::PointRate));
    m_age = std::max(0.0f, age - LongestDelay);
    const bool isLit = m_age < zqLightPainter::Seconds
        && std::any_of(m_points.begin(), m_points.end(), [](const zqVertex& point) { return !point.isBlank(); });
    if (isLit || m_painter.isGlowing())
        update();
}

void zqSimulatorItem::repaintBackground()
{
    m_isBackgroundOld = true;
    update();
}

QSize zqSimulatorItem::pictureSize() const
{
    const QSize size = (QSizeF(width(), height()) * window()->effectiveDevicePixelRatio()).toSize();
    return std::max(size.width(), size.height()) <= LargestPicture
        ? size
        : size.scaled(LargestPicture, LargestPicture, Qt::KeepAspectRatio);
}

QImage zqSimulatorItem::background(const QSize& size) const
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(m_backgroundColor);
    if (!m_engine || !m_engine->grid()->isEnabled())
        return image;

    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(m_gridColor);
    const QPointF centre = QRectF(QPointF(), size).center();
    const qreal scale = std::min(size.width(), size.height()) / 2.0 - 0.5;
    const auto place = [&](const zqVertex& point) {
        return centre + QPointF(point.x(), -point.y()) * scale;
    };
    const zqVertexFrame& lines = m_engine->grid()->lines();
    for (size_t i = 0; i + 1 < lines.size(); i += 2)
        painter.drawLine(place(lines[i]), place(lines[i + 1]));
    return image;
}

void zqSimulatorItem::showPicture(QSGImageNode* node, const QImage& picture)
{
    if (!zqPictureTexture::isSupported(window())) {
        node->setTexture(window()->createTextureFromImage(picture, QQuickWindow::TextureIsOpaque));
        return;
    }
    if (!node->texture())
        node->setTexture(new zqPictureTexture);
    static_cast<zqPictureTexture*>(node->texture())->setPicture(picture);
    node->setSourceRect(picture.rect());
    node->markDirty(QSGNode::DirtyMaterial);
}

QSGNode* zqSimulatorItem::updatePaintNode(QSGNode* old, UpdatePaintNodeData*)
{
    auto* node = static_cast<QSGImageNode*>(old);
    const QSize size = pictureSize();
    if (!m_engine || size.isEmpty()) {
        delete node;
        return nullptr;
    }
    if (m_isBackgroundOld || size != m_size) {
        m_painter.setBackground(background(size));
        m_isBackgroundOld = false;
        m_size = size;
    }

    const float step = m_sinceLast.isValid() ? float(m_sinceLast.restart()) / 1000 : 0;
    if (!m_sinceLast.isValid())
        m_sinceLast.start();
    const QImage& picture = m_painter.paint(m_points, m_age, step);

    if (!node) {
        node = window()->createImageNode();
        node->setOwnsTexture(true);
    }
    showPicture(node, picture);
    node->setRect(boundingRect());
    const bool isScaled = std::max(size.width(), size.height()) == LargestPicture;
    node->setFiltering(isScaled ? QSGTexture::Linear : QSGTexture::Nearest);
    return node;
}
