#pragma once

#include "zqVisualizer.h"

#include <vector>

/// The name of the program, written by the beam when the show starts.
class zqStartupLogo : public zqVisualizer
{
    Q_OBJECT
public:
    static constexpr float Seconds = 3;

    zqStartupLogo();

    QString visualizerName() const override { return QStringLiteral("Ravelin"); }
    void draw() override;
    bool isFinished() const { return m_elapsed >= Seconds; }

private:
    /// A place on the pen's way.
    struct Node
    {
        float x = 0;
        float y = 0;
        float way = 0; ///< of the pen up to here
        bool isStart = false; ///< of a stroke
    };

    void addStroke(const float (*points)[2], int count);
    float penWay() const;
    unsigned colorAt(const Node& node, float pen) const;

    std::vector<Node> m_nodes;
    float m_elapsed = 0; ///< seconds
};
