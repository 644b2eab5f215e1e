#pragma once

#include "zqFilterMath.h"
#include "zqMovingFilter.h"

#include <array>

/// Base of the effects that cut the picture into square tiles, each of which shrinks, vanishes and comes back by
/// itself.
class FilterTiles : public zqMovingFilter
{
protected:
    struct Look
    {
        float shrinking = 0; ///< 0 whole, 1 nothing left
        float light = 1; ///< 0 to 1
    };

    explicit FilterTiles(int tilesPerSide)
        : m_tilesPerSide(tilesPerSide)
    {
    }
    void apply(zqVertex& point) final;
    /// How the tile of a column and a row looks at a place in it.
    virtual Look lookAt(int column, int row, const zqVertex& point) const = 0;

    static Look appearing(float progress);
    static Look gone() { return {0, 0}; }

private:
    int m_tilesPerSide;
};

/// Two by two tiles that shrink away and fade in again, one after the other.
class FilterTiles1 : public FilterTiles
{
public:
    FilterTiles1();
    QString name() const override { return tr("Tiles A"); }

protected:
    void advance(float seconds, const zqMusic& music) override;
    Look lookAt(int column, int row, const zqVertex& point) const override;

private:
    zqFilterMath::FramePulse m_pulse{0.5f, 0};
};

/// Three by three tiles, corners, edges and middle in turn.
class FilterTiles2 : public FilterTiles
{
public:
    FilterTiles2();
    QString name() const override { return tr("Tiles B"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    Look lookAt(int column, int row, const zqVertex& point) const override;

private:
    zqFilterMath::FramePulse m_pulse{1, 0};
};

/// Four by four tiles; strong moments of the music make some of them vanish.
class FilterTiles3 : public FilterTiles
{
public:
    FilterTiles3();
    QString name() const override { return tr("Tiles C"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    Look lookAt(int column, int row, const zqVertex& point) const override;

private:
    /// Cycles: at rest, vanishing, gone, appearing.
    struct Tile : zqFilterMath::FramePulse
    {
        Tile()
            : FramePulse(1, 0)
        {
            cycleModulo = 4;
            wrapLimit = 0;
        }
    };

    void startSomeTiles(float loudness);

    zqFilterMath::TickDynamic m_tick{1, 8, 1.01f, 0.45f};
    std::array<Tile, 16> m_tiles;
};

/// Five by five tiles shrink where a slow ripple passes.
class FilterTiles4 : public FilterTiles
{
public:
    FilterTiles4();
    QString name() const override { return tr("Tiles D"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    Look lookAt(int column, int row, const zqVertex& point) const override;

private:
    zqFilterMath::FramePulse m_pulse{1, 0};
    float m_offset = 0; ///< of the rings, in turns
};

/// Five by five tiles in a shock wave from the middle.
class FilterTiles5 : public FilterTiles
{
public:
    FilterTiles5();
    QString name() const override { return tr("Tiles E"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    Look lookAt(int column, int row, const zqVertex& point) const override;

private:
    zqFilterMath::TickDynamic m_tick{2.5f, 8, 1.01f, 0.35f};
    zqFilterMath::FramePulse m_wave{1, 0}; ///< at phase 0 until the music starts it
    bool m_isStrong = false;
};
