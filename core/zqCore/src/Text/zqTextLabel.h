#pragma once

#include "zqAbstractText.h"
#include "zqBezierCurveDrawer.h"

/// A flat text in one colour, or in a colour effect of its drawer.
class zqTextLabel : public zqAbstractText
{
    Q_OBJECT
public:
    explicit zqTextLabel(const QString& text = {}, float fontSize = 0.0625f, const zqVec2& position = {});

    zqBezierCurveDrawer& drawer();
    /// The text as polylines in laser coordinates (-1 to 1), in drawing order; made once per layout.
    const zqBezierCurveDrawer::Polylines& getDrawingData() const;

    void innerDraw(zqRendererOpenlase* renderer);

protected:
    void onLayoutChanged() override;

private:
    zqBezierCurveDrawer m_drawer;
    mutable zqBezierCurveDrawer::Polylines m_drawingData;
    mutable bool m_isDrawingDataKnown = false;
};
