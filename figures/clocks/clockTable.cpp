#include "clockTable.h"

#include "zqAnalogClock.h"
#include "zqClockAnalog3dTwo.h"
#include "zqClockAnalogSector.h"
#include "zqClockAnalogThree.h"
#include "zqClockComplexObject.h"
#include "zqClockDigitalVisualizer.h"
#include "zqClockMorphVisualizer.h"

std::vector<zqClockVisualizer*> createClocks()
{
    // One line each. `build/bin/look --clock --icons pages/clock/icons` draws the icon.
    return {
        new zqClockAnalog3dOne,
        new zqClockComplexObject,
        new zqClockBezierVisualizer,
        new zqClockMorphVisualizer,
        new zqClockDigitalVisualizer,
        new zqClockAnalog3dTwo,
        new zqClockAnalogThree,
        new zqAnalogClock,
        new zqClockAnalogSector,
    };
}
