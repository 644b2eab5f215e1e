#include "quarrixlib.h"

#include <gtest/gtest.h>

#include <cstdlib>

TEST(ControllerLibrary, FindsWhatTheLibraryPathOffers)
{
    const char* expected = std::getenv("EXPECTED_CONTROLLERS");
    const auto devices = quarrix::deviceManager().devices();
    ASSERT_EQ(int(devices.size()), expected ? std::atoi(expected) : 0);
    for (const auto& device : devices) {
        quarrix::Setup setup;
        EXPECT_TRUE(device->readSetup(setup));
        EXPECT_FALSE(setup.serialNumber.empty());
    }
}
