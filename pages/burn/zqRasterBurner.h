#pragma once

#include "zqBurnGrid.h"
#include "zqBurner.h"

/// Base of what burns a picture cell by cell. The page hands in pictures and settings on the main thread, and reads
/// state, progress and estimate as of any burner. The estimate is 0 without a picture, and without a dot to burn.
class zqRasterBurner : public zqBurner
{
public:
    /// Ends a burn. A photo is best shrunk before, by the thread that read it: each setting looks at all of its pixels.
    void loadImage(const QImage& image);
    /// Ends a burn.
    void loadTestPattern();
    /// A burn goes on with the settings that it began with: false then, and the page sets them again after its end.
    bool setParams(const zqBurnGrid::Params& params);

    /// The burned material for the page, new after each of the above; null without a picture.
    QImage previewPicture() const { return m_previewPicture; }

protected:
    /// Takes over new cells, perhaps none, under the mutex. The next burn begins at its first point.
    virtual void setGrid(const zqBurnGrid& grid) = 0;

    static constexpr int MarkerGreen = MarkerColor >> 8;
    /// How a burned cell shines in the preview, where a black one is that green; 0 when nobody would miss it.
    static unsigned glow(int value, int green = MarkerGreen);

private:
    void update();

    /// @name Main thread only
    QImage m_image;
    bool m_isTestPattern = false;
    zqBurnGrid::Params m_params;
    QImage m_previewPicture;
};
