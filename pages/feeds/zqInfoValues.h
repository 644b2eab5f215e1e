#pragma once

#include <QMetaType>
#include <QStringList>

#include <limits>

/// What an info page can show besides plain text, as values of a `QVariant`.

/// A number beside its emblem.
struct zqCounterInfo
{
    static constexpr int NotYet = std::numeric_limits<int>::max(); ///< the emblem waits alone for its number

    QString logo; ///< an SVG file; empty keeps the emblem on show
    int count = -1;

    bool operator==(const zqCounterInfo& other) const { return count == other.count && logo == other.logo; }
    bool operator!=(const zqCounterInfo& other) const { return !(*this == other); }
};
Q_DECLARE_METATYPE(zqCounterInfo)

/// Messages that follow the show of a logo.
struct zqNewsInfo
{
    QString logo; ///< an ILDA file; empty for none
    QStringList messages;

    bool operator==(const zqNewsInfo& other) const { return messages == other.messages && logo == other.logo; }
    bool operator!=(const zqNewsInfo& other) const { return !(*this == other); }
};
Q_DECLARE_METATYPE(zqNewsInfo)
