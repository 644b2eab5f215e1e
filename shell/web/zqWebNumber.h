#pragma once

#include <QJsonValue>

#include <optional>

/// Numbers as web services write them: as numbers or as text, and larger than an `int` holds.
namespace zqWebNumber {

/// Nothing for what is no finite number.
std::optional<double> read(const QString& text);
std::optional<double> read(const QJsonValue& value);
/// A counter, which stops one below the largest `int`: that one is drawn as nothing.
int readCount(const QJsonValue& value, int fallback);

} // namespace zqWebNumber
