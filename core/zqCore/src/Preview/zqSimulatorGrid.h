#pragma once

#include "zqGeometryFilters.h"
#include "zqVertexFrame.h"

/// The grid behind the preview; it tilts with the picture.
class zqSimulatorGrid : public QObject
{
    Q_OBJECT
public:
    explicit zqSimulatorGrid(QObject* parent = nullptr);

    void setRotX(float halfTurns);
    void setRotY(float halfTurns);
    void setEnabled(bool enabled);
    bool isEnabled() const { return m_isEnabled; }
    /// Pairs of points, a line each.
    const zqVertexFrame& lines() const { return m_lines; }

signals:
    void changed();

private:
    void rebuild();

    zq3dRotateFilter m_rotate;
    zqVertexFrame m_lines;
    bool m_isEnabled = false;
};
