#include "zqStoredObject.h"

#include "zqMovingSettings.h"

#include <algorithm>

/// By the property's own limits, `min_` and `max_` before its name. A non-number lies in no range.
bool zqStoredObject::isInRange(const QMetaProperty& property, const QVariant& value) const
{
    const QMetaProperty min = findProperty(QByteArray("min_") + property.name());
    const QMetaProperty max = findProperty(QByteArray("max_") + property.name());
    const double number = value.toDouble();
    return !min.isValid() || (number >= min.read(this).toDouble() && number <= max.read(this).toDouble());
}

void zqStoredObject::store(const char* property, const QString& key, const QVariant& standard,
    std::function<void()> apply, const QVariant& fallback)
{
    const QMetaProperty found = findProperty(property);
    if (!found.isWritable() || !found.hasNotifySignal()) {
        qWarning("%s has no property \"%s\" that could be stored", metaObject()->className(), property);
        return;
    }
    m_stored.push_back({found, key, standard, std::move(apply), fallback});
    const int slot = staticMetaObject.indexOfSlot("onStoredChanged()");
    connect(this, found.notifySignal(), this, staticMetaObject.method(slot));
}

void zqStoredObject::onStoredChanged()
{
    const int signal = senderSignalIndex();
    const auto stored = std::find_if(m_stored.begin(), m_stored.end(),
        [=](const Stored& candidate) { return candidate.property.notifySignalIndex() == signal; });
    QVariant value = stored->property.read(this);
    // Readable in the file, and exact for every float.
    if (value.userType() == QMetaType::Float)
        value.convert(QMetaType::Double);
    if (isStoring())
        zqMovingSettings::setValue(stored->key, value);
    if (stored->apply)
        stored->apply();
}

QVariant zqStoredObject::restoredValue(const Stored& stored, bool isReset) const
{
    const QSettings* settings = appSettings();
    const bool isKept = !isReset && settings->contains(stored.key);
    if (!isKept && !stored.standard.isValid())
        return stored.property.read(this);
    QVariant value = isKept ? settings->value(stored.key) : stored.standard;
    value.convert(stored.property.userType());
    if (isInRange(stored.property, value))
        return value;
    return stored.fallback.isValid() ? stored.fallback : stored.property.read(this);
}

void zqStoredObject::restoreStored(bool isReset, const std::vector<QByteArray>& names)
{
    // All are read before the first one is set: setting one may change another.
    std::vector<std::pair<const Stored*, QVariant>> values;
    for (const Stored& stored : m_stored)
        if (names.empty() || std::find(names.begin(), names.end(), stored.property.name()) != names.end())
            values.emplace_back(&stored, restoredValue(stored, isReset));

    for (const auto& [stored, value] : values) {
        stored->property.write(this, value);
        if (!isReset && stored->apply && appSettings()->contains(stored->key))
            stored->apply();
    }
}
