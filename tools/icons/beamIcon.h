#pragma once

#include "zqVertexFrame.h"

#include <QByteArray>

/// Length of the lit lines of a frame.
float litLength(const zqVertexFrame& frame);

/// A frame as an SVG icon: bright, glowing lines that fill a square. Empty for a dark frame.
QByteArray iconOf(const zqVertexFrame& frame);

/// The same with the size, the place and the brightness that the lines have. The trail lies faintly behind them.
QByteArray exactIconOf(const zqVertexFrame& frame, const zqVertexFrame& trail);
