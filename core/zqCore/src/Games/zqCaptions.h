#pragma once

#include "zqGameLabel.h"
#include "zqRect.h"

#include <array>
#include <deque>
#include <functional>

/// Of a line's letters: they go from the one to the other.
struct zqEdgeColors
{
    unsigned foot = 0xFFFFFF;
    unsigned top = 0xFFFFFF;
};

/// Two lines of text over the field, one caption after the other: countdowns, levels, lives, deaths. Their time is that
/// of play.
class zqCaptions
{
public:
    zqCaptions();

    /// Begins anew; the rules wait until the last caption is over.
    zqCaptions& interrupt();
    /// Begins anew; the rules go on.
    zqCaptions& accompany();
    /// The same, but the field is dark behind the texts: for moments in which nothing can hurt.
    zqCaptions& cover();

    /// 0 seconds: until another text follows or something new begins; nobody waits for it.
    zqCaptions& show(const QString& upper, const QString& lower, float seconds);
    zqCaptions& wait(float seconds);
    /// From that number to 1, below a text if there is one.
    zqCaptions& countDown(int from, const QString& upper = {}, float secondsEach = 1);
    /// Calls this with the game locked. It may begin new captions.
    zqCaptions& then(std::function<void()> action);

    /// @name The look of both lines, and of the title, the pause and the end
    /// Colours of the lower and the upper edge of the letters, white by default.
    void setColors(unsigned foot, unsigned top) { setColors({foot, top}, {foot, top}); }
    void setColors(const zqEdgeColors& upper, const zqEdgeColors& lower);
    /// Where the lower edge of the upper line lies, 0 bottom to 1 top. The other one follows closely.
    void setHeight(float upper) { setHeights(upper, upper - LineHeight); }
    void setHeights(float upper, float lower);
    /// With this height, two lines have the picture's middle between them.
    static constexpr float AroundMiddle = 0.547f;
    /// With this one, a line alone lies across the middle.
    static constexpr float AcrossMiddle = 0.469f;

    /// Both lines on show, separated by a space.
    QString text() const;
    QString lowerText() const { return m_lower.label.getText(); }

    /// @name For the engine that shows them
    bool isInterrupting() const { return m_beginning == Interrupt && !m_entries.empty(); }
    bool isCovering() const { return m_beginning == Cover; }
    /// Until the last caption is over.
    float secondsLeft() const;
    /// Returns the seconds that are left when the last caption ended before.
    float advance(float seconds);
    void draw(zqRendererOpenlase* renderer);
    /// Where its lines stand in the picture, and a little around them; around no text lies no place.
    std::array<zqRect, 2> boxes() const;
    /// Whether a place of the picture lies behind one of the lines, or close to it.
    bool covers(const zqVec2& place) const;
    void takeLook(const zqCaptions& other);
    /// Changes what is on show.
    void setText(const QString& upper, const QString& lower);

private:
    struct Entry
    {
        float seconds = 0;
        bool hasText = false;
        QString upper = {}, lower = {};
        std::function<void()> action = {};
    };

    enum Beginning
    {
        Interrupt,
        Accompany,
        Cover
    };
    zqCaptions& begin(Beginning beginning);
    zqCaptions& add(const Entry& entry);

    static constexpr float LineHeight = 0.094f;

    struct Line
    {
        explicit Line(float height)
            : label(height)
        {
        }
        void draw(zqRendererOpenlase* renderer) const;

        zqGameLabel label;
        zqEdgeColors colors;
    };

    std::deque<Entry> m_entries; ///< the first one is on show
    Beginning m_beginning = Accompany;
    Line m_upper;
    Line m_lower;
};
