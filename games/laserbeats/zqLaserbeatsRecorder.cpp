#include "zqLaserbeatsRecorder.h"

#include "zqLaserbeatsTrack.h"

#include <QDebug>

#include <cmath>
#include <utility>

void zqLaserbeatsRecorder::List::add(const char* name, float first, float second)
{
    text += QString("%1,%2;").arg(first).arg(second).toStdString();
    qDebug() << name << QString::fromStdString(text);
}

void zqLaserbeatsRecorder::press(Qt::Key key, bool isPressed, float beat)
{
    beat = std::round(beat * 8) / 8;
    if (key == Qt::Key_0) {
        if (isPressed && m_holdStart < 0)
            m_holdStart = beat;
        else if (!isPressed && m_holdStart >= 0)
            m_holds.add("Recorded hold beats: ", std::exchange(m_holdStart, -1.0f), beat);
        return;
    }
    if (!isPressed)
        return;
    switch (key) {
    case Qt::Key_1:
        return m_beats.add("Recorded beats: ", zqLaserbeatsNotes::ARROW_UP, beat);
    case Qt::Key_2:
        return m_beats.add("Recorded beats: ", zqLaserbeatsNotes::BRICK, beat);
    case Qt::Key_3:
        return m_beats.add("Recorded beats: ", zqLaserbeatsNotes::ARROW_DOWN, beat);
    case Qt::Key_4:
        return m_offsets.add("Recorded vertical positions: ", beat, 0.5f);
    case Qt::Key_5:
        return m_offsets.add("Recorded vertical positions: ", beat, 0);
    case Qt::Key_6:
        return m_offsets.add("Recorded vertical positions: ", beat, -0.5f);
    case Qt::Key_Q:
        return m_moments.add("Recorded moments: ", beat, 0);
    case Qt::Key_W:
        return m_moments.add("Recorded moments: ", beat, 0.5f);
    case Qt::Key_E:
        return m_moments.add("Recorded moments: ", beat, 1);
    default:
        return;
    }
}
