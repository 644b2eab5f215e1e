#pragma once

#include <QString>

/// The settings group of a projector: "setup" for the first one, whose id is empty, "setup/1" for the second.
inline QString getSetupKey(const QString& projectorId)
{
    return projectorId.isEmpty() ? QStringLiteral("setup") : QStringLiteral("setup/") + projectorId;
}
