#include "zqDrawCanvas.h"

#include "zqClamp.h"
#include "zqCore.h"
#include "zqDialogs.h"
#include "zqRandomGenerator.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QPoint>
#include <qqml.h>

#include <cmath>

static constexpr float KeyStep = 0.005f; ///< of the canvas
static constexpr float FastKeyStep = 0.01f;
static constexpr float PenStep = 0.015f; ///< laser units from point to point
static constexpr int PenHueStep = 4; ///< degrees

namespace {

/// Adds a layer, or takes it away and keeps it as it was by then.
class AddLayer : public QUndoCommand
{
public:
    AddLayer(zqDrawScene& scene, zqProjectionLayer layer)
        : m_scene(scene)
        , m_layer(std::move(layer))
    {
    }
    void redo() override { m_scene.addLayer(std::move(m_layer)); }
    void undo() override { m_layer = m_scene.takeLastLayer(); }

private:
    zqDrawScene& m_scene;
    zqProjectionLayer m_layer;
};

} // namespace

void zqDrawCanvas::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqDrawCanvas>("Corvane", 1, 0, "ZqDrawTool", "ZqDrawTool enum can't be created");
}

zqDrawCanvas::zqDrawCanvas(QObject* parent)
    : QObject(parent)
{
    m_visualizer.setDisableRotate(true);
    connect(&m_scene, &zqDrawScene::changed, this, &zqDrawCanvas::onSceneChanged);
    connect(&m_undoStack, &QUndoStack::canUndoChanged, this, &zqDrawCanvas::update_canUndo);
    connect(&m_undoStack, &QUndoStack::canRedoChanged, this, &zqDrawCanvas::update_canRedo);
    connect(&m_files, &zqDrawingFiles::lastRead, this, &zqDrawCanvas::onLastRead);
    connect(this, &zqDrawCanvas::pressedChanged, this, &zqDrawCanvas::onPressedChanged);
    connect(this, &zqDrawCanvas::toolChanged, this, &zqDrawCanvas::onToolChanged);
    if (auto* program = QCoreApplication::instance())
        connect(program, &QCoreApplication::aboutToQuit, this, &zqDrawCanvas::keep);
}

zqDrawCanvas::~zqDrawCanvas()
{
    keep();
    m_undoStack.blockSignals(true); // it empties itself
}

/// What is unfinished at the program's end is not lost.
void zqDrawCanvas::keep()
{
    stop();
    finishPaths();
    m_files.sync();
}

QStringList zqDrawCanvas::toolList()
{
    return {tr("Pencil"), tr("Line"), tr("Bezier Curve"), tr("Rectangle"), tr("Ellipse"), tr("Text")};
}

QStringList zqDrawCanvas::drawingStyleList()
{
    return {tr("Normal"), tr("Fade"), tr("Sparks"), tr("Snakes"), tr("Lights")};
}

QStringList zqDrawCanvas::flashingStyleList()
{
    return {tr("None"), tr("Auto"), tr("Blink"), tr("Flash"), tr("Pulse"), tr("Glow")};
}

QStringList zqDrawCanvas::colorStyleList()
{
    return {tr("Manual"), tr("Primary"), tr("Secondary")};
}

QStringList zqDrawCanvas::priorityList()
{
    return {tr("High"), tr("Low")};
}

void zqDrawCanvas::start()
{
    zqCore::instance()->task()->setVisualizer(&m_visualizer, 0);
}

void zqDrawCanvas::stop()
{
    set_pressed(false);
    setPointerInside(false);
}

void zqDrawCanvas::setPointerInside(bool isInside)
{
    if (m_isPointerInside == isInside)
        return;
    m_isPointerInside = isInside;
    if (!isInside) { // nothing leads to a pointer that is gone
        m_line.preview.reset();
        m_curve.preview.reset();
        showCurrentLines();
    }
    m_scene.showCursor(isInside);
    updateState();
}

static bool isOnCanvas(float x, float y)
{
    return x >= 0 && x <= 1 && y >= 0 && y <= 1;
}

/// Outside the canvas the cursor and the shapes wait for the pointer.
void zqDrawCanvas::handleMousePositionChange(float x, float y, bool pressed)
{
    m_x = clamp01(x);
    m_y = clamp01(y);
    set_pressed(pressed);
    if (isOnCanvas(x, y)) {
        setPointerInside(true);
        setMouseCursor(x, y);
    }
}

void zqDrawCanvas::stepCursor(const QPoint& direction, bool isFast)
{
    const float step = isFast ? FastKeyStep : KeyStep;
    setMouseCursor(m_x + step * float(direction.x()), m_y - step * float(direction.y()));
}

void zqDrawCanvas::setMouseCursor(float x, float y)
{
    if (!isOnCanvas(x, y))
        return;
    m_x = x;
    m_y = y;
    const OLPoint point = pointerPoint();
    m_scene.moveCursor(point.x, point.y);

    const bool isOnWheel = m_colorType == Wheel;
    switch (get_tool()) {
    case Pencil:
        if (get_pressed())
            addPenPoint();
        break;
    case Line:
    case BezierCurve:
        extendPath(get_tool() == Line ? m_line : m_curve);
        break;
    case Rectangle:
        if (get_pressed())
            m_dragged = drawRectangle(m_dragStart, point, isOnWheel);
        break;
    case Ellipse:
        if (get_pressed())
            m_dragged = drawEllipse(m_dragStart, point, isOnWheel);
        break;
    default:
        return;
    }
    showCurrentLines();
}

OLPoint zqDrawCanvas::pointerPoint() const
{
    return {2 * m_x - 1, 1 - 2 * m_y, 0, m_color.rgb()};
}

static float distance(const OLPoint& a, const OLPoint& b)
{
    return std::hypot(a.x - b.x, a.y - b.y);
}

/// The stroke's end follows the pointer and becomes a point of its own once it is far enough from the one before: every
/// tremble of the hand would cost the beam a corner.
void zqDrawCanvas::addPenPoint()
{
    OLPoint end = pointerPoint();
    const size_t count = m_dragged.size();
    if (count > 1 && distance(m_dragged[count - 2], m_dragged[count - 1]) < PenStep) {
        end.color = m_dragged.back().color;
        m_dragged.back() = end;
    } else if (count == 0 || distance(m_dragged.back(), end) > 0) {
        if (m_colorType == Wheel)
            end.color = m_penHue.paint(end.color, PenHueStep);
        m_dragged.push_back(end);
    }
}

/// The way leads on to the pointer. A drag bends the curve instead, but not at its first place.
void zqDrawCanvas::extendPath(Path& path)
{
    if (path.anchors.empty())
        return;
    if (!get_pressed() || &path == &m_line)
        path.preview = pointerAnchor();
    else if (path.anchors.size() > 1)
        path.anchors.back().handle = pointerPoint();
}

void zqDrawCanvas::toggleButton()
{
    set_pressed(!get_pressed());
    const int tool = get_tool();
    if (tool == Line || tool == BezierCurve || tool == Text)
        set_pressed(!get_pressed());
}

void zqDrawCanvas::onPressedChanged(bool isPressed)
{
    isPressed ? handlePress() : handleRelease();
    showCurrentLines();
    updateState();
}

void zqDrawCanvas::handlePress()
{
    switch (get_tool()) {
    case Pencil:
        m_penHue = {};
        addPenPoint();
        break;
    case Line:
    case BezierCurve: {
        Path& path = get_tool() == Line ? m_line : m_curve;
        path.anchors.push_back(pointerAnchor());
        path.preview.reset();
        m_undonePlaces.clear();
        break;
    }
    case Text:
        emit requestTextAdd();
        break;
    default:
        m_dragStart = pointerPoint();
    }
}

void zqDrawCanvas::handleRelease()
{
    if (get_tool() == BezierCurve && m_curve.anchors.size() > 1)
        m_curve.anchors.back().handle = pointerPoint();
    if (PointVector line = std::exchange(m_dragged, {}); !line.empty())
        addLayer({std::move(line)});
}

void zqDrawCanvas::onToolChanged(int tool)
{
    if (tool == Line)
        finish(m_line);
    else if (tool == BezierCurve)
        finish(m_curve);
}

zqDrawCanvas::Path& zqDrawCanvas::openPath()
{
    const bool isCurve = get_tool() == BezierCurve ? !m_curve.anchors.empty() : m_line.anchors.empty();
    return isCurve ? m_curve : m_line;
}

void zqDrawCanvas::finishLineEditing()
{
    finish(openPath());
}

void zqDrawCanvas::closeLinePath()
{
    Path& path = openPath();
    if (path.anchors.size() > 1) {
        PathAnchor end(path.anchors.front().point, m_colorType == Wheel);
        end.point.color = m_color.rgb();
        end.isReachedStraight = true;
        path.anchors.push_back(end);
    }
    finish(path);
}

void zqDrawCanvas::finish(Path& path)
{
    if (path.anchors.empty())
        return;
    addLayer({drawPath(path.anchors)});
    path = {};
    showCurrentLines();
    updateState();
}

void zqDrawCanvas::finishPaths()
{
    for (Path* path : {&m_line, &m_curve})
        if (path->isDrawn())
            finish(*path);
}

bool zqDrawCanvas::addText(const QString& text, double fontSize, int font)
{
    std::vector<PointVector> lines = drawText(text, float(fontSize), font, {m_x, 1 - m_y, 0, m_color.rgb()});
    if (lines.empty())
        return false;
    addLayer(std::move(lines));
    return true;
}

/// It takes the styles of the selected one.
zqProjectionLayer zqDrawCanvas::newLayer(std::vector<PointVector> lines) const
{
    const zqProjectionLayer* selected = m_scene.selectedLayer();
    zqProjectionLayer layer = selected ? *selected : zqProjectionLayer();
    layer.polylines = std::move(lines);
    return layer;
}

void zqDrawCanvas::addLayer(std::vector<PointVector> lines)
{
    m_undonePlaces.clear();
    m_undoStack.push(new AddLayer(m_scene, newLayer(std::move(lines))));
}

void zqDrawCanvas::showCurrentLines()
{
    std::vector<PointVector> lines;
    if (!m_dragged.empty())
        lines.push_back(m_dragged);
    for (const Path* path : {&m_line, &m_curve}) {
        std::vector<PathAnchor> anchors = path->anchors;
        if (path->preview)
            anchors.push_back(*path->preview);
        if (!anchors.empty())
            lines.push_back(drawPath(anchors));
    }
    m_scene.setCurrentLines(std::move(lines));
}

void zqDrawCanvas::onSceneChanged()
{
    m_visualizer.setScene(m_scene.scene());
    update_itemCount(m_scene.layerCount());
    update_layerSelect(m_scene.scene().selectedLayerIndex);
    if (const zqProjectionLayer* layer = m_scene.selectedLayer()) {
        update_drawingStyle(layer->drawingStyle);
        update_flashingStyle(layer->flashingStyle);
        update_colorStyle(layer->colorStyle);
        update_priority(layer->highPriority ? High : Low);
    }
}

void zqDrawCanvas::updateState()
{
    const bool isLineChanged = update_lineCount(int(m_line.anchors.size()));
    const bool isCurveChanged = update_bezierCurveCount(int(m_curve.anchors.size()));
    if (isLineChanged || isCurveChanged) {
        std::vector<zqProjectionLayer> unfinished;
        for (const Path* path : {&m_line, &m_curve})
            if (path->isDrawn())
                unfinished.push_back(newLayer({drawPath(path->anchors)}));
        m_scene.setUnfinished(std::move(unfinished));
    }
    update_isDrawing(m_isPointerInside || get_pressed() || get_lineCount() > 0 || get_bezierCurveCount() > 0);
}

void zqDrawCanvas::onLastRead(const zqProjectionScene& last)
{
    for (const zqProjectionLayer& layer : last.layers)
        m_undoStack.push(new AddLayer(m_scene, layer));
}

void zqDrawCanvas::undo()
{
    const bool isDragging = !m_dragged.empty();
    set_pressed(false);
    if (isDragging || !isPathOpen()) {
        m_undoStack.undo();
        return;
    }
    Path& path = openPath();
    m_undonePlaces.emplace_back(&path, path.anchors.back());
    path.anchors.pop_back();
    if (path.anchors.empty())
        path.preview.reset();
    showCurrentLines();
    updateState();
}

/// Shapes first: one that came back below an unfinished one would be the next to be undone.
void zqDrawCanvas::redo()
{
    if (!m_dragged.empty())
        return;
    if (!isPathOpen() && m_undoStack.canRedo()) {
        m_undoStack.redo();
    } else if (!m_undonePlaces.empty()) {
        const auto [path, anchor] = m_undonePlaces.back();
        m_undonePlaces.pop_back();
        path->anchors.push_back(anchor);
        showCurrentLines();
        updateState();
    }
}

void zqDrawCanvas::save()
{
    set_pressed(false);
    finishPaths();
    m_files.save();
}

void zqDrawCanvas::clear()
{
    m_dragged.clear();
    m_line = {};
    m_curve = {};
    m_undonePlaces.clear();
    m_scene.clear();
    m_undoStack.clear();
    updateState();
}

void zqDrawCanvas::askToClear()
{
    const bool isEmpty = get_itemCount() == 0 && !get_canRedo();
    if (isEmpty
        || zqDialogs::instance()->confirm(
            tr("Confirm Deletion"), tr("Are you sure you want to remove the whole drawing? Undo can't bring it back.")))
        clear();
}

void zqDrawCanvas::resetSettings()
{
    clear();
    set_tool(Pencil);
    update_drawingStyle(0);
    update_flashingStyle(0);
    update_colorStyle(0);
    update_priority(High);
}

template <class Change> void zqDrawCanvas::changeLayer(int layer, Change change)
{
    m_scene.changeLayer(layer < 0 ? get_layerSelect() : layer, change);
}

void zqDrawCanvas::setDrawingStyle(int drawingStyle, int layer)
{
    update_drawingStyle(drawingStyle);
    changeLayer(layer, [=](zqProjectionLayer& changed) { changed.drawingStyle = drawingStyle; });
}

void zqDrawCanvas::setFlashingStyle(int flashingStyle, int layer)
{
    update_flashingStyle(flashingStyle);
    changeLayer(layer, [=](zqProjectionLayer& changed) { changed.flashingStyle = flashingStyle; });
}

void zqDrawCanvas::setColorStyle(int colorStyle, int layer)
{
    update_colorStyle(colorStyle);
    changeLayer(layer, [=](zqProjectionLayer& changed) { changed.colorStyle = colorStyle; });
}

void zqDrawCanvas::setPriority(int priority, int layer)
{
    update_priority(priority);
    changeLayer(layer, [=](zqProjectionLayer& changed) { changed.highPriority = priority == High; });
}

static int randomRow(const QStringList& list)
{
    return zqRandomGenerator::instance()->generate(0, list.size() - 1);
}

void zqDrawCanvas::randomize(int layer)
{
    setDrawingStyle(randomRow(drawingStyleList()), layer);
    setFlashingStyle(randomRow(flashingStyleList()), layer);
    setColorStyle(randomRow(colorStyleList()), layer);
    setPriority(randomRow(priorityList()), layer);
}

void zqDrawCanvas::randomizeAllLayers()
{
    for (int layer = 0; layer < get_itemCount(); ++layer)
        randomize(layer);
}
