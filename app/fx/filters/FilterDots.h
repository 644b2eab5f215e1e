#pragma once

#include "zqFilter.h"
#include "zqMusicFilter.h"

/// Leaves only dots or dashes of each stroke.
class FilterDots : public zqFilter
{
public:
    explicit FilterDots(bool dashes)
        : m_isDashes(dashes)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isDashes ? tr("Dashes") : tr("Dots"); }

private:
    bool m_isDashes;
};

/// Dots or dashes in the colour of the picture, with its opposite between them.
class FilterDotsBright : public zqFilter
{
public:
    explicit FilterDotsBright(bool dashes)
        : m_isDashes(dashes)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isDashes ? tr("Dashes Bright") : tr("Dots Bright"); }

private:
    bool m_isDashes;
};

/// Sets dots of one slowly changing colour, or of white, onto the strokes.
class FilterDotsColor : public zqFilter
{
public:
    explicit FilterDotsColor(bool white)
        : m_isWhite(white)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isWhite ? tr("Dots White") : tr("Dots Color"); }

private:
    bool m_isWhite;
};

/// Marks that crawl along every stroke with the beat.
class FilterDots2 : public zqMusicFilter
{
public:
    explicit FilterDots2(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Dots Pulse B") : tr("Dots Pulse A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
