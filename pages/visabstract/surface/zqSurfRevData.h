#pragma once

#include "zqVAData.h"
#include "zqVASpeed.h"

/// The shell.
struct zqSurfRevElementData
{
    int screw = 0; ///< percent by which the threads wind round its axis
    int form = 0; ///< every 7 give its outline a lobe more
    int rotateY = 0; ///< speeds of its two turns
    int rotateZ = 0;

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.screw, self.form, self.rotateY, self.rotateZ);
    }
};

/// A parameter set of the Surface.
struct zqSurfRevData
{
    zqVABaseData base;
    zqSurfRevElementData element;

    template <class Self> static auto values(Self& self) { return std::tie(self.base, self.element); }

    zqVASpeed rotateYSpeed() const { return rotateSpeed(element.rotateY, BpmRotationY); }
    zqVASpeed rotateZSpeed() const { return rotateSpeed(element.rotateZ, BpmRotationZ); }
    /// Whether the threads travel along the outline with the beat.
    bool isTravelLinked() const { return isBeat(BpmSpeed); }

private:
    /// Rows of the list.
    enum BpmLink
    {
        NoBpmLink,
        BpmRotationY,
        BpmRotationZ,
        BpmSpeed,
        BpmAll
    };
    bool isBeat(BpmLink link) const { return base.bpmLink == link || base.bpmLink == BpmAll; }
    zqVASpeed rotateSpeed(int rotate, BpmLink link) const
    {
        if (isBeat(link))
            return {rotate / 2, 1, true, false, 2};
        const bool isFree = base.bpmLink == NoBpmLink || base.bpmLink == BpmSpeed;
        return {rotate, 1, false, isFree && rotate == 0, 1};
    }
};
