#pragma once

#include <Qt>

#include <string>
#include <vector>

/// Writes down what somebody taps along with a song, in the form of the files of notes: each entry logs the whole list.
class zqLaserbeatsRecorder
{
public:
    static constexpr Qt::Key Keys[] = {
        Qt::Key_0, Qt::Key_1, Qt::Key_2, Qt::Key_3, Qt::Key_4, Qt::Key_5, Qt::Key_6, Qt::Key_Q, Qt::Key_W, Qt::Key_E};

    /// 1, 2 and 3 an arrow up, a brick and an arrow down; 0 a bar as long as it is held; 4, 5 and 6 the course of the
    /// rail; Q, W and E the picture behind it. Taken to the nearest eighth of a beat.
    void press(Qt::Key key, bool isPressed, float beat);

private:
    struct List
    {
        std::string text;
        void add(const char* name, float first, float second);
    };

    List m_beats, m_holds, m_offsets, m_moments;
    float m_holdStart = -1; ///< beat; below 0 while no bar is recorded
};
