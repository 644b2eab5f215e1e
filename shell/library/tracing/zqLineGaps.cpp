#include "zqLineGaps.h"

#include <algorithm>
#include <map>

static constexpr size_t EndSide = 10; ///< pixels that tell where a line goes
static constexpr double LeastAhead = 0.85; ///< cosine: an end looks no further aside
static constexpr double GapShare = 0.4; ///< of the shorter line, that a gap may be long: letters keep to themselves
static constexpr size_t NoEnd = size_t(-1);

using Lines = zqVisionImageUtil::Contours;
using Line = zqVisionImageUtil::Contour;

namespace {

struct LineGap
{
    double width;
    size_t from; ///< an end; each line has two, its first one is even
    size_t to;
};

class GapJoiner
{
public:
    GapJoiner(const Lines& lines, double widest)
        : m_lines(lines)
        , m_next(2 * lines.size(), NoEnd)
        , m_isTaken(lines.size())
    {
        for (const Line& line : lines)
            for (const cv::Point& pixel : line)
                ++m_visits[{pixel.x, pixel.y}];
        std::vector<LineGap> gaps = findGaps(widest);
        std::sort(gaps.begin(), gaps.end(), [](const LineGap& a, const LineGap& b) { return a.width < b.width; });
        for (const LineGap& gap : gaps) {
            if (m_next[gap.from] != NoEnd || m_next[gap.to] != NoEnd)
                continue;
            m_next[gap.from] = gap.to;
            m_next[gap.to] = gap.from;
        }
    }

    Lines join()
    {
        Lines result;
        // Lines with an end first, then what became a ring.
        for (const bool isRing : {false, true})
            for (size_t end = 0; end < m_next.size(); ++end)
                if (!m_isTaken[end / 2] && (isRing || m_next[end] == NoEnd))
                    result.push_back(follow(end));
        return result;
    }

private:
    const cv::Point& placeOf(size_t end) const { return end % 2 ? m_lines[end / 2].back() : m_lines[end / 2].front(); }
    int visitsOf(const cv::Point& pixel) const
    {
        const auto visits = m_visits.find({pixel.x, pixel.y});
        return visits == m_visits.end() ? 0 : visits->second;
    }

    std::vector<LineGap> findGaps(double widest) const
    {
        std::vector<size_t> ends;
        for (size_t end = 0; end < m_next.size(); ++end)
            if (m_lines[end / 2].size() >= EndSide && visitsOf(placeOf(end)) == 1)
                ends.push_back(end);
        std::vector<LineGap> gaps;
        for (const size_t from : ends)
            for (const size_t to : ends) {
                const double width = cv::norm(placeOf(to) - placeOf(from));
                const size_t shorter = std::min(m_lines[from / 2].size(), m_lines[to / 2].size());
                if (from < to && width <= std::min(widest, GapShare * double(shorter)) && areFacing(from, to))
                    gaps.push_back({width, from, to});
            }
        return gaps;
    }

    bool areFacing(size_t a, size_t b) const
    {
        const Line between = way(placeOf(a), placeOf(b));
        return isAhead(a, placeOf(b)) && isAhead(b, placeOf(a))
            && std::none_of(
                between.begin(), between.end(), [&](const cv::Point& pixel) { return visitsOf(pixel) > 0; });
    }
    bool isAhead(size_t end, const cv::Point& place) const
    {
        const Line& line = m_lines[end / 2];
        const cv::Point heading = placeOf(end) - (end % 2 ? line[line.size() - EndSide] : line[EndSide - 1]);
        const cv::Point gap = place - placeOf(end);
        return heading.ddot(gap) > LeastAhead * cv::norm(heading) * cv::norm(gap);
    }

    /// The pixels between two.
    static Line way(const cv::Point& from, const cv::Point& to)
    {
        const int steps = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
        Line result;
        for (int i = 1; i < steps; ++i)
            result.push_back(from + (to - from) * (double(i) / steps));
        return result;
    }

    Line follow(size_t start)
    {
        Line result;
        const auto add = [&](const Line& more) {
            result.insert(result.end(), more.begin(), more.end());
        };
        for (size_t end = start; !m_isTaken[end / 2];) {
            m_isTaken[end / 2] = true;
            Line line = m_lines[end / 2];
            if (end % 2)
                std::reverse(line.begin(), line.end());
            add(line);
            const size_t last = end ^ 1;
            if (m_next[last] == NoEnd)
                break;
            end = m_next[last];
            add(way(placeOf(last), placeOf(end)));
            if (end == start)
                result.push_back(placeOf(start));
        }
        return result;
    }

    const Lines& m_lines;
    std::map<std::pair<int, int>, int> m_visits; ///< how many lines pass a pixel
    std::vector<size_t> m_next; ///< the end on the other side of the gap
    std::vector<bool> m_isTaken;
};

} // namespace

Lines zqLineGaps::close(const Lines& lines, double widest)
{
    return widest > 0 ? GapJoiner(lines, widest).join() : lines;
}
