#include "zqCaptions.h"

#include "zqColorUtil.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <numeric>

static constexpr float Height = 0.6f;
static constexpr float TextTolerance = 1e-3f; ///< seconds

zqCaptions::zqCaptions()
    : m_upper(Height)
    , m_lower(Height - LineHeight)
{
}

zqCaptions& zqCaptions::begin(Beginning beginning)
{
    m_beginning = beginning;
    m_entries.clear();
    setText({}, {});
    return *this;
}

zqCaptions& zqCaptions::interrupt()
{
    return begin(Interrupt);
}

zqCaptions& zqCaptions::accompany()
{
    return begin(Accompany);
}

zqCaptions& zqCaptions::cover()
{
    return begin(Cover);
}

zqCaptions& zqCaptions::show(const QString& upper, const QString& lower, float seconds)
{
    return add({seconds, true, upper, lower});
}

zqCaptions& zqCaptions::wait(float seconds)
{
    return add({seconds});
}

zqCaptions& zqCaptions::countDown(int from, const QString& upper, float secondsEach)
{
    for (; from > 0; --from) {
        const QString number = QString::number(from);
        upper.isEmpty() ? show(number, {}, secondsEach) : show(upper, number, secondsEach);
    }
    return *this;
}

zqCaptions& zqCaptions::then(std::function<void()> action)
{
    return add({0, false, {}, {}, std::move(action)});
}

zqCaptions& zqCaptions::add(const Entry& entry)
{
    m_entries.push_back(entry);
    if (m_entries.size() == 1 && entry.hasText)
        setText(entry.upper, entry.lower);
    return *this;
}

float zqCaptions::secondsLeft() const
{
    return std::accumulate(m_entries.begin(), m_entries.end(), 0.0f,
        [](float seconds, const Entry& entry) { return seconds + entry.seconds; });
}

float zqCaptions::advance(float seconds)
{
    while (!m_entries.empty()) {
        Entry& shown = m_entries.front();
        if (shown.seconds > seconds + TextTolerance) {
            shown.seconds -= seconds;
            return 0;
        }
        seconds = std::max(0.0f, seconds - shown.seconds);
        const Entry ended = std::move(shown);
        m_entries.pop_front();
        if (!m_entries.empty() && m_entries.front().hasText)
            setText(m_entries.front().upper, m_entries.front().lower);
        else if (ended.hasText && ended.seconds > 0)
            setText({}, {});
        if (ended.action) {
            ended.action();
            return m_entries.empty() ? seconds : 0; // captions that begin themselves anew must not go on for ever
        }
    }
    return seconds;
}

void zqCaptions::setText(const QString& upper, const QString& lower)
{
    if (m_upper.label.getText() != upper)
        m_upper.label.setText(upper);
    if (m_lower.label.getText() != lower)
        m_lower.label.setText(lower);
}

QString zqCaptions::text() const
{
    return (m_upper.label.getText() + ' ' + m_lower.label.getText()).trimmed();
}

void zqCaptions::setColors(const zqEdgeColors& upper, const zqEdgeColors& lower)
{
    m_upper.colors = upper;
    m_lower.colors = lower;
}

void zqCaptions::setHeights(float upper, float lower)
{
    m_upper.label.setHeight(upper);
    m_lower.label.setHeight(lower);
}

void zqCaptions::takeLook(const zqCaptions& other)
{
    setColors(other.m_upper.colors, other.m_lower.colors);
    setHeights(other.m_upper.label.height(), other.m_lower.label.height());
}

void zqCaptions::draw(zqRendererOpenlase* renderer)
{
    m_upper.draw(renderer);
    m_lower.draw(renderer);
}

static zqRect boxOf(const zqGameLabel& label)
{
    constexpr float Margin = 0.03f;
    if (label.getText().isEmpty())
        return {0, 0, -1, -1};
    const zqVec2 foot = label.getPosition() * 2 - zqVec2(1 + Margin, 1 + Margin);
    return {foot.x, foot.y, 2 * (label.getWidth() + Margin), 2 * (label.getHeight() + Margin)};
}

std::array<zqRect, 2> zqCaptions::boxes() const
{
    return {boxOf(m_upper.label), boxOf(m_lower.label)};
}

bool zqCaptions::covers(const zqVec2& place) const
{
    const auto lines = boxes();
    return std::any_of(lines.begin(), lines.end(), [&](const zqRect& line) { return line.contains(place); });
}

void zqCaptions::Line::draw(zqRendererOpenlase* renderer) const
{
    if (label.getText().isEmpty())
        return;
    const float foot = 2 * label.getPosition().y - 1;
    const float height = 2 * label.getHeight();
    for (const auto& line : label.getDrawingData()) {
        renderer->begin(OL_LINESTRIP);
        for (const OLPoint& point : line) {
            const int color = zqColorUtil::lerpInt(int(colors.foot), int(colors.top), (point.y - foot) / height);
            renderer->vertex(point.x, point.y, unsigned(color));
        }
        renderer->end();
    }
}
