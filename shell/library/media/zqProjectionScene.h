#pragma once

#include "zqProjectionLayer.h"

#include <QString>

class QIODevice;

/// A drawing as layers, and what the drawing page shows beside them. Its file (".zqdr1") holds the layers:
///
///     "DRAW1", int32 count of layers, each
///         int32 count of polylines, each an int32 count of points, each double x, double y, int32 colour
///         int32 drawing style, int32 flashing style, int32 reserved, int32 colour style, double 0, bool priority
///     bool 0, bool 0, double 0, double 0, int32 -1
class zqProjectionScene
{
public:
    /// Compares the layers only.
    bool operator==(const zqProjectionScene& other) const { return layers == other.layers; }
    bool operator!=(const zqProjectionScene& other) const { return !(*this == other); }

    /// What a file of it holds.
    QByteArray toBytes() const;
    /// False when the file can't be written; the one before then stays.
    [[nodiscard]] bool saveFile(const QString& path) const;
    /// Appends the file's layers; of a cut file those that are complete. False when it is no drawing.
    bool loadFile(const QString& path);
    /// The same from what is open already.
    bool load(QIODevice& source);

    std::vector<zqProjectionLayer> layers;
    bool showMouseCursor = false;
    float mouseCursorX = 0;
    float mouseCursorY = 0;
    int selectedLayerIndex = -1; ///< -1 for none
    zqProjectionLayer currentItemLayer; ///< the stroke under the pen
};
