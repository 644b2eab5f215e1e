#pragma once

/// The most points of a frame.
inline constexpr unsigned zqFrameCapacity = 4000;
