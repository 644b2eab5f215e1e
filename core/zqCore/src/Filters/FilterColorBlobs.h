#pragma once

#include "zqBeamPainter.h"

#include <array>

/// Coloured lights on rings around the middle.
/// A: red, green and blue blend softly. B: seven cells with bright cores and dark borders.
/// C: five lights that swell with the bands of the music, in its palette.
class FilterColorBlobs : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorBlobs(int kind);
    QString name() const override;
    bool isMusicAware() const override { return m_kind == Reactive; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    enum Kind
    {
        Soft,
        Cells,
        Reactive
    };
    struct Blob
    {
        float x = 0;
        float y = 0;
        float size = 0.5f; ///< laser units
    };

    zqRgb blend(float x, float y) const;
    zqRgb cell(float x, float y) const;

    Kind m_kind;
    int m_count;
    float m_time = 0; ///< seconds, wraps after all rings came round
    std::array<Blob, 7> m_blobs;
};
