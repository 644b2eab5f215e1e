#pragma once

#include "FilterStencil5.h"

/// Two by two tiles that shrink away and fade in again, one after the other.
class FilterTiles1 : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Tiles A"); }
};

/// Three by three tiles, corners, edges and middle in turn.
class FilterTiles2 : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Tiles B"); }
    bool isMusicAware() const override { return true; }
};

/// Four by four tiles; strong moments of the music make some of them vanish.
class FilterTiles3 : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Tiles C"); }
    bool isMusicAware() const override { return true; }
};

/// Five by five tiles shrink where a slow ripple passes.
class FilterTiles4 : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Tiles D"); }
    bool isMusicAware() const override { return true; }
};

/// Five by five tiles in a shock wave from the middle.
class FilterTiles5 : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Tiles E"); }
    bool isMusicAware() const override { return true; }
};
