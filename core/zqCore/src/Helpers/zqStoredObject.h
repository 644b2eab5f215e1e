#pragma once

#include "zqPropertyObject.h"

#include <QMetaProperty>

#include <functional>
#include <vector>

/// An object whose properties live in the settings file: every change is written and takes effect at once. The
/// constructor names them and then reads them:
///     store("speed", "clockApp/speed", 50, [this] { m_clock.setSpeed(m_speed); });
///     restoreStored();
class zqStoredObject : public zqPropertyObject
{
    Q_OBJECT
public:
    using zqPropertyObject::zqPropertyObject;

protected:
    static constexpr float Percent = 100; ///< for properties that count in percent

    /// Keeps a property under a key from now on. `standard` is what a reset and a missing key yield; without one both
    /// leave the property alone. `apply` puts the property into effect: at each change, and when a restore finds the
    /// key. A stored number outside the property's range yields `fallback`, or without one leaves the property alone.
    void store(const char* property, const QString& key, const QVariant& standard = {},
        std::function<void()> apply = {}, const QVariant& fallback = {});
    /// Reads the properties again, or resets them, in the order of `store`. Without names: all of them.
    void restoreStored(bool isReset = false, const std::vector<QByteArray>& names = {});
    /// While false, changes take effect but the file stays as it is.
    virtual bool isStoring() const { return true; }

private slots:
    void onStoredChanged();

private:
    struct Stored
    {
        QMetaProperty property;
        QString key;
        QVariant standard;
        std::function<void()> apply;
        QVariant fallback;
    };
    bool isInRange(const QMetaProperty& property, const QVariant& value) const;
    QVariant restoredValue(const Stored& stored, bool isReset) const;

    std::vector<Stored> m_stored;
};
