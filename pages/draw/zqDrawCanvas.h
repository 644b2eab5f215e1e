#pragma once

#include "zqDrawScene.h"
#include "zqDrawingFiles.h"
#include "zqProjectionVisualizer.h"
#include "zqProperty.h"

#include <QColor>
#include <QStringList>
#include <QUndoStack>

/// The canvas of the drawing page: a square that stands for the whole laser field. It turns what the pointer does into
/// shapes, each a layer of the drawing with styles of its own. Places on the canvas are 0 to 1, y down.
class zqDrawCanvas : public QObject
{
    Q_OBJECT
    /// @name Names of the enumerations below, in their order
    Q_PROPERTY(QStringList toolList READ toolList CONSTANT)
    Q_PROPERTY(QStringList drawingStyleList READ drawingStyleList CONSTANT)
    Q_PROPERTY(QStringList flashingStyleList READ flashingStyleList CONSTANT)
    Q_PROPERTY(QStringList colorStyleList READ colorStyleList CONSTANT)
    Q_PROPERTY(QStringList priorityList READ priorityList CONSTANT)

    ZQ_READONLY_PROPERTY(bool, canUndo, false)
    ZQ_READONLY_PROPERTY(bool, canRedo, false)
    /// Places clicked with these tools since the last line or curve was finished.
    ZQ_READONLY_PROPERTY(int, lineCount, 0)
    ZQ_READONLY_PROPERTY(int, bezierCurveCount, 0)
    /// Of finished shapes, which are the layers.
    ZQ_READONLY_PROPERTY(int, itemCount, 0)
    /// -1 for none.
    ZQ_READONLY_PROPERTY(int, layerSelect, -1)

    /// @name Styles of the layer that is selected, or was last
    ZQ_READONLY_PROPERTY(int, drawingStyle, 0)
    ZQ_READONLY_PROPERTY(int, flashingStyle, 0)
    ZQ_READONLY_PROPERTY(int, colorStyle, 0)
    ZQ_READONLY_PROPERTY(int, priority, 0)

    /// The pointer's button, or the key that stands for it.
    ZQ_PROPERTY(bool, pressed, false)
    /// The user is at work: the pointer is on the canvas, or a shape is unfinished.
    ZQ_READONLY_PROPERTY(bool, isDrawing, false)
public:
    enum Tool
    {
        Pencil,
        Line,
        BezierCurve,
        Rectangle,
        Ellipse,
        Text
    };
    Q_ENUM(Tool)
    ZQ_RANGE_PROPERTY(int, tool, Pencil, Pencil, Text)

public:
    enum ColorType
    {
        Normal,
        Wheel
    };
    Q_ENUM(ColorType)
    enum Priority
    {
        High,
        Low
    };
    Q_ENUM(Priority)

    static void registerMetaTypes();

    /// The last drawing comes back a moment later.
    explicit zqDrawCanvas(QObject* parent = nullptr);
    ~zqDrawCanvas() override;

    static QStringList toolList();
    static QStringList drawingStyleList();
    static QStringList flashingStyleList();
    static QStringList colorStyleList();
    static QStringList priorityList();

    const zqProjectionScene& drawing() const { return m_scene.scene(); }

    /// Puts the drawing on the laser.
    void start();
    /// Lets the pointer go.
    void stop();
    /// A step with the keys: x to the right, y up.
    void stepCursor(const QPoint& direction, bool isFast);
    /// The key that stands for the button: a click for tools that click, the begin or the end of a drag for others.
    void toggleButton();

public slots:
    void handleMousePositionChange(float x, float y, bool pressed);
    void handleMouseExited() { setPointerInside(false); }
    void setColor(const QColor& color) { m_color = color; }
    void setColorType(int colorType) { m_colorType = colorType; }
    /// Where the pointer is; false, and no layer, when nothing of the text would be seen.
    bool addText(const QString& text, double fontSize, int font);

    /// @name The line or curve that is being drawn
    void finishLineEditing();
    void closeLinePath();

    /// The last place of an unfinished line or curve, or else the last shape. What is under way counts as a shape.
    void undo();
    void redo();
    /// For good: neither undo nor the next start brings the drawing back.
    void clear();
    /// Clears when the user agrees, or has nothing to lose.
    void askToClear();
    /// With what is unfinished: it is seen like the rest.
    void save();
    void resetSettings();

    void nextItem() { m_scene.selectNext(); }
    void prevItem() { m_scene.selectPrevious(); }
    /// @name -1 stands for the selected layer
    void setDrawingStyle(int drawingStyle, int layer = -1);
    void setFlashingStyle(int flashingStyle, int layer = -1);
    void setColorStyle(int colorStyle, int layer = -1);
    void setPriority(int priority, int layer = -1);
    void randomizeCurrentLayer() { randomize(get_layerSelect()); }
    void randomizeAllLayers();

signals:
    /// A click with the text tool.
    void requestTextAdd();

private:
    /// A line or a curve while it is clicked together.
    struct Path
    {
        std::vector<PathAnchor> anchors;
        std::optional<PathAnchor> preview; ///< the way to the pointer

        /// The first click alone may have gone astray: only who finishes the line there keeps a dot.
        bool isDrawn() const { return anchors.size() > 1; }
    };

    void setMouseCursor(float x, float y);
    void setPointerInside(bool isInside);
    void onPressedChanged(bool isPressed);
    void handlePress();
    void handleRelease();
    void onToolChanged(int tool);
    /// Where the pointer is, in the colour to draw with.
    OLPoint pointerPoint() const;
    PathAnchor pointerAnchor() const { return {pointerPoint(), m_colorType == Wheel}; }
    void addPenPoint();
    void extendPath(Path& path);

    /// The line or curve that the buttons below the canvas mean.
    Path& openPath();
    bool isPathOpen() { return !openPath().anchors.empty(); }
    void finish(Path& path);
    void finishPaths();
    void keep();

    zqProjectionLayer newLayer(std::vector<PointVector> lines) const;
    void addLayer(std::vector<PointVector> lines);
    void showCurrentLines();
    void onSceneChanged();
    void onLastRead(const zqProjectionScene& last);
    void updateState();
    template <class Change> void changeLayer(int layer, Change change);
    void randomize(int layer);

    float m_x = 0.5f; ///< of the pointer
    float m_y = 0.5f;
    bool m_isPointerInside = false;
    QColor m_color = Qt::white;
    int m_colorType = Wheel;

    // What is being drawn.
    PointVector m_dragged; ///< with the pencil, or a rectangle or ellipse
    RunningHue m_penHue;
    OLPoint m_dragStart;
    Path m_line;
    Path m_curve;
    std::vector<std::pair<Path*, PathAnchor>> m_undonePlaces; ///< the last one is the first to come back

    zqDrawScene m_scene;
    zqProjectionVisualizer m_visualizer{QString()};
    QUndoStack m_undoStack;
    zqDrawingFiles m_files{m_scene};
};
