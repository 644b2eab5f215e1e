#pragma once

#include <QVariantMap>

/// What stands in an INI file that `QSettings` has written, or somebody by hand. That class itself makes a value of any
/// type that a file names, and some ask for all the memory there is: here only the types that settings have come in.
struct zqSettingsText
{
    explicit zqSettingsText(const QByteArray& text);

    QVariantMap values;
    bool isRight = true; ///< every line is a group, a value or a comment
    bool hasForeignTypes = false; ///< values of these are left out
};
