#pragma once

#include <QSet>
#include <QStringList>

#include <memory>
#include <vector>

class zqUsbHardware;

/// Which projector stands at which place. A place keeps its corrections, its power and its dead zones, whichever
/// projector stands there, so no projector shines by a guess.
///
/// The settings keep one list, of the projectors that the laser last lit. A projector on the list goes back to its
/// place, and a spare for an only projector takes that one's place. Only the user's word puts several projectors in
/// their places: whatever may have changed unseen is a doubt, and a doubt is a question.
///
/// A projector that is attached stands somewhere, also one that can't be set up yet: all of them count.
///
/// Called under the hardware manager's lock.
class zqPlaces
{
public:
    using Devices = std::vector<std::shared_ptr<zqUsbHardware>>;

    static constexpr int First = 0;
    static constexpr int Second = 1; ///< for any further projector, too
    static constexpr int None = -1;

    /// With what the settings know.
    zqPlaces();

    /// Gives a place to each projector that isn't lit, after one has come or gone. Without the user's word it is only
    /// for show. `gone`: projectors that may have stood beside the others until now.
    void settle(const Devices& devices, const Devices& gone);
    /// A projector may have moved unseen: none shines before the user has said again which one is Laser 1.
    void doubt();
    /// Whether the projectors may shine at their places.
    bool areKnown() const { return m_word == Word::Given; }
    /// Whether its serial number tells which projector this is: it is on the list, and no other projector has it.
    bool isKnown(const zqUsbHardware& device, const Devices& devices) const;

    /// The user is asked which projector is Laser 1, if any can shine. Returns the serial numbers, empty ones for
    /// projectors that may share theirs.
    QStringList ask(const Devices& devices);
    /// `first`: an index, or None. False when a projector has come or gone since the question.
    bool answer(const Devices& devices, int first);
    /// The next projector becomes Laser 1. An only projector changes its place.
    void swap(const Devices& devices);
    /// Projectors are lit, with all at their places: these make the list.
    void remember(const Devices& devices);

private:
    /// Of the user, on which projector stands where.
    enum class Word
    {
        Needed,
        Awaited,
        Given ///< or not needed
    };

    bool areAllKnown(const Devices& devices) const;
    bool isClear(const Devices& devices) const;
    void save() const;

    QStringList m_lit; ///< serial numbers, that of Laser 1 ahead
    QSet<QString> m_shared; ///< serial numbers that two projectors have had at once, lit or not
    bool m_isDoubtful = false; ///< a projector on the list may have moved
    Word m_word = Word::Needed;
};
