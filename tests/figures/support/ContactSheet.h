#pragma once

#include "Stage.h"
#include "zqLightPainter.h"

#include <QPainter>

/// The beam as the preview shows it, one picture beside the other, each with its second and the points of its frame.
inline QImage contactSheet(Stage& stage, int columns, int rows, double interval, int side)
{
    QImage sheet(columns * side, rows * side, QImage::Format_RGB32);
    QImage wall(side - 2, side - 2, QImage::Format_RGB32);
    wall.fill(QColor(10, 10, 12));
    sheet.fill(Qt::darkGray);
    QPainter painter(&sheet);
    painter.setPen(Qt::gray);
    zqVertexFrame beam; // what still glows
    for (int i = 0; i < columns * rows; ++i) {
        const auto shown = size_t(zqLightPainter::Seconds * float(stage.core->task()->renderer()->rate()));
        const double end = stage.seconds() + interval;
        size_t points = 0;
        while (stage.seconds() < end || beam.size() < shown) {
            const zqVertexFrame& frame = stage.nextFrame();
            points = frame.size();
            beam.insert(beam.end(), frame.begin(), frame.end());
        }
        beam.erase(beam.begin(), beam.end() - long(shown));
        zqLightPainter light;
        light.setBackground(wall);
        painter.drawImage(i % columns * side, i / columns * side, light.paint(beam, 0, 1));
        painter.drawText(i % columns * side + 4, i / columns * side + 14,
            QString("%1 s  %2").arg(stage.seconds(), 0, 'f', 2).arg(points));
    }
    return sheet;
}
