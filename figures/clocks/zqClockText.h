#pragma once

#include "zqDayTime.h"
#include "zqDigitPen.h"

#include <array>
#include <string_view>

/// Writes times in a vector font. Digits stand in cells of equal width, so that those that stay don't move. Each
/// character's lines are made once.
class zqClockText
{
public:
    /// Reads the font's files, once: neither on the task thread nor under a lock. Before, nothing is drawn.
    void read(int font, float letterSpace = 1);

    /// Of digits, colons, dots, and the letters of AM and PM, by the height of a digit.
    float width(std::string_view text) const;

    struct Place
    {
        zqVec2 middle; ///< of the text
        float height = 0.2f; ///< of a digit
        float turn = 0; ///< radians, clockwise
        float widest = 1.84f; ///< a longer text is smaller
    };
    void draw(zqRendererOpenlase* renderer, zqDigitPen& pen, std::string_view text, const Place& place) const;
    /// What an upright text covers.
    zqRect box(std::string_view text, const Place& place) const;
    /// A time, with a small AM or PM behind it when it counts to 12.
    void drawTime(zqRendererOpenlase* renderer, zqDigitPen& pen, const zqDayTime& time, bool is24, bool hasSeconds,
        const Place& place) const;

private:
    struct Character
    {
        std::vector<std::vector<zqVec2>> lines; ///< from the cell's left end and the middle of the height
        float width = 0; ///< of the cell
    };
    float digitHeight(std::string_view text, const Place& place) const
    {
        return std::min(place.height, place.widest / width(text));
    }
    const Character& at(char character) const { return m_characters[uchar(character) % m_characters.size()]; }

    std::array<Character, 128> m_characters;
    float m_gap = 0; ///< between cells
};

/// The digits of a time, written into a buffer of its own.
class zqTimeText
{
public:
    /// Padded to two digits.
    zqTimeText& number(int value);
    zqTimeText& shortNumber(int value) { return value < 10 ? sign(char('0' + value)) : number(value); }
    zqTimeText& sign(char character);
    operator std::string_view() const { return {m_text.data(), m_length}; }

private:
    std::array<char, 16> m_text{};
    size_t m_length = 0;
};
