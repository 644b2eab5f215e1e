#pragma once

#include "openlase.h"
#include "zqVertexFrame.h"

#include <QImage>

#include <vector>

/// Where the lines come from that the vector burner passes one after the other. Coordinates are the laser's, -1 to 1;
/// of a colour only the brightness counts. What holds no line gives none. Reading files is no work for the main thread.
namespace zqBurnPath {
using Lines = std::vector<std::vector<OLPoint>>;

struct File
{
    Lines lines;
    QString error; ///< for the user, when there are none
};
/// A drawing or a show, by its ending.
File ofFile(const QString& path);
/// A picture as it was on the laser.
Lines ofFrame(const zqVertexFrame& frame);
/// The fullest frame of the file.
File ofIldaFile(const QString& path);
/// The drawing, in the middle and as large as three quarters of the field.
Lines ofSvgFile(const QString& path);
/// A traced picture; see `zqVisionImageProcessor::processImageCustom`.
Lines ofPicture(const QImage& picture, float sens, float maxlen, float detail);
/// Five bars from white to black.
Lines ofTestPattern();
} // namespace zqBurnPath
