#pragma once

/// Points a second that go to every projector, and to the preview.
inline constexpr int zqPointRate = 30000;
/// At which some content draws its points, for sharper corners.
inline constexpr int zqSlowPointRate = 20000;
