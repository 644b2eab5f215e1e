#include "zqWebNumber.h"

#include <algorithm>
#include <cmath>
#include <limits>

std::optional<double> zqWebNumber::read(const QString& text)
{
    bool isNumber = false;
    const double number = text.trimmed().toDouble(&isNumber);
    return isNumber && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

std::optional<double> zqWebNumber::read(const QJsonValue& value)
{
    return value.isDouble() ? std::optional(value.toDouble()) : read(value.toString());
}

int zqWebNumber::readCount(const QJsonValue& value, int fallback)
{
    constexpr double Max = std::numeric_limits<int>::max() - 1;
    const std::optional<double> number = read(value);
    return number ? int(std::clamp(*number, 0.0, Max)) : fallback;
}
