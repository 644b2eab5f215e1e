#pragma once

/// Points a second that go to every projector, and to the preview.
inline constexpr int zqPointRate = 30000;
