#include "zqVisAbstractObject.h"

#include "zqRandomGenerator.h"

#include <algorithm>

zqVisAbstractObject::zqVisAbstractObject(
    const QString& title, const QString& id, zqVARange range, zqVARange random, int defaultValue, QObject* parent)
    : zqPropertyObject(parent)
    , m_title(title)
    , m_id(id)
    , m_range(range)
    , m_random(random)
    , m_defaultValue(defaultValue)
{
    m_value = defaultValue;
}

void zqVisAbstractObject::setValueList(const QStringList& texts, int firstRandom)
{
    m_valueList = texts;
    m_range = {0, texts.size() - 1};
    m_random = {firstRandom, m_range.max};
}

void zqVisAbstractObject::randomize()
{
    set_value(zqRandomGenerator::instance()->generate(m_random.min, m_random.max));
}

int zqVisAbstractObject::storedValue(const QVariantMap& file) const
{
    return std::clamp(file.value(m_id, m_defaultValue).toInt(), m_range.min, m_range.max);
}
