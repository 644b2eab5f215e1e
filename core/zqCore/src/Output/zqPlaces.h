#pragma once

#include <QStringList>

#include <memory>
#include <vector>

class zqUsbHardware;

/// Remembers who stands where. A place keeps its corrections, its power and its dead zones, whichever projector stands
/// there: a projector goes where it last shone, a stranger to the first place that is free. Called under the hardware
/// manager's lock.
///
/// While nobody stands at the first place, only the user knows whose limits keep people safe: one who has broken down
/// may have come back beside its spare, which has gone since. What the user says holds until a projector comes or goes.
class zqPlaces
{
public:
    using Devices = std::vector<std::shared_ptr<zqUsbHardware>>;

    static constexpr int First = 0;
    static constexpr int Second = 1; ///< for any further projector, too
    static constexpr int None = -1;

    /// When a projector last shone at its place: a number that grows.
    static constexpr int Never = -1;
    static constexpr int InFormerVersions = 0;

    /// With what the settings know.
    zqPlaces();

    /// Finds places for the projectors that have none. Of two that know one place, the last that shone there keeps it.
    void settle(const Devices& devices) const;
    /// From now on they belong where they are.
    void remember(const Devices& devices);

    /// One whose place the user has to tell before anybody shines; null when all is clear.
    std::shared_ptr<zqUsbHardware> findDoubtful(const Devices& devices);
    /// The user says that it stands at the second place, though the first is empty.
    void confirm(const zqUsbHardware& device);
    void forgetAnswers();

private:
    struct Stay
    {
        QString id; ///< serial number; several projectors may have the same, or none
        int place = None;
        int time = Never;
    };

    void readFormerVersions();
    void save() const;

    std::vector<Stay> m_stays; ///< newest first
    QStringList m_confirmed; ///< serial numbers
};
