#pragma once

#include <QStringList>

#include <memory>
#include <vector>

class zqUsbHardware;

/// Who stands where. A place keeps its corrections, its power and its dead zones, whichever projector stands there, so
/// nobody shines by a guess.
///
/// The settings keep one list, of those whom the laser last lit. Whoever is on it goes back to where he was, and a
/// spare for somebody's only projector takes its place. Only the user's word puts several in their places: whatever may
/// have changed unseen is a doubt, and a doubt is a question.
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

    /// Gives a place to everybody who isn't lit, after somebody has come or gone. Without the user's word it is only
    /// for show. `gone`: those that may have stood beside the others until now.
    void settle(const Devices& devices, const Devices& gone);
    /// Somebody may have moved unseen: nobody shines before the user has said again who is Laser 1.
    void doubt();
    /// Whether they may shine where they are.
    bool areKnown() const { return m_word == Word::Given; }
    /// Whether its serial number tells who this is: it is on the list, and nobody else has it.
    bool isKnown(const zqUsbHardware& device, const Devices& devices) const;

    /// The user is asked which of them is Laser 1. Returns their serial numbers, empty ones for those that share
    /// theirs.
    QStringList ask(const Devices& devices);
    /// `first`: an index, or None. False when somebody has come or gone since the question.
    bool answer(const Devices& devices, int first);
    /// The next one becomes Laser 1. An only projector changes its place.
    void swap(const Devices& devices);
    /// They are lit where they are.
    void remember(const Devices& devices);

private:
    /// Of the user, on who stands where.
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
    bool m_isDoubtful = false; ///< somebody on the list may have moved
    Word m_word = Word::Needed;
};
