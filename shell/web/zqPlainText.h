#pragma once

#include <QString>

/// The words of a text from the web, in one line and fit for the laser: without markup, with its entities decoded. Of
/// a very long text the beginning.
QString plainText(const QString& html);
