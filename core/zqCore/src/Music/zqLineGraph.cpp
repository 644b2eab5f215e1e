#include "zqLineGraph.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <cmath>

static constexpr float Size = 1.8f; ///< of the graph, in laser units
static constexpr float Margin = 0.1f;
static constexpr int PointsAtMost = 200;

zqLineGraph::zqLineGraph(const char* graphName)
    : name(graphName)
    , color(zqColorUtil::colorHSV(zqRandomGenerator::instance()->rand01() * 360, 1, 1))
{
}

void zqLineGraph::add(float x)
{
    m_newest = (m_newest + 1) % int(m_values.size());
    m_values[m_newest] = clamp01(x);
}

void zqLineGraph::draw(zqRendererOpenlase* renderer)
{
    if (!visible)
        return;
    const int size = int(m_values.size());
    const int count = int(size / ((1 - std::sqrt(clamp01(zoom))) * 7 + 1));
    const int step = count / PointsAtMost + 1;

    renderer->begin(0);
    for (int i = 0; i < count; i += step) {
        const float x = (1 - float(i) / count) * Size + Margin;
        const float y = m_values[(m_newest - i + size) % size] * Size + Margin;
        const bool isEnd = i == 0 || i == count - 1;
        renderer->vertex(x, y, color, isEnd ? 2 : 1);
    }
    renderer->end();
}
