#pragma once

#include "zqVertexFrame.h"

#include <QByteArray>

/// Length of the lit lines of a frame.
float litLength(const zqVertexFrame& frame);

/// A frame as an SVG icon: glowing lines that fill a square.
QByteArray iconOf(const zqVertexFrame& frame);
