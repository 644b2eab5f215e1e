#pragma once

#include "framekit.h"
#include "openlase.h"

#include <QString>

#include <vector>

/// The bridge from ILDA files to the renderer.
class zqFramekitHelper
{
public:
    /// Frames of the first projector; plain or enciphered. What can be read of a damaged file is kept.
    static std::vector<framekit::Frame> readIldaFile(const QString& path);
    /// The one in the middle of the file, or the next that is not dark, the first ones last. An unreadable file gives
    /// no points.
    static framekit::Frame readIldaPicture(const QString& path);
    /// One polyline per frame; blanked points are black, all others have 0xFF in the colour's top byte.
    static std::vector<std::vector<OLPoint>> convertFramekitToOpenlase(std::vector<framekit::Frame> frames);
};
