#pragma once

class zqVisualizer;

/// What the settings show in place of the page's picture; the higher one is seen.
enum class zqCalibrationPicture
{
    Pattern = 2, ///< above a picture whose detail is being settled
    Zones = 3
};

/// Shows that picture, or the page's again for null: in the dark if "Power" has dimmed only what covered it.
void showCalibration(zqCalibrationPicture kind, zqVisualizer* picture);
