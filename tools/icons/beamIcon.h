#pragma once

#include "zqVertexFrame.h"

#include <QByteArray>

/// Length of the lit lines of a frame.
float litLength(const zqVertexFrame& frame);

/// A frame as an SVG icon: bright, glowing lines that fill a square. An exact one keeps the size of the lines, their
/// place and their brightness. Empty for a dark frame.
QByteArray iconOf(const zqVertexFrame& frame, bool isExact = false);
