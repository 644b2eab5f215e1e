#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// An entry of an effect group. The group keeps its name, hotkey and flag up to date.
class zqFxItem : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(bool isManual READ isManual CONSTANT)
    ZQ_READONLY_PROPERTY(QString, name, {})
    /// A URL; empty without a picture, as for the user's own effects.
    ZQ_READONLY_PROPERTY(QString, icon, {})
    /// In upper case, empty for none.
    ZQ_READONLY_PROPERTY(QString, shortcut, {})
    /// Whether random choice and steps visit the effect.
    ZQ_PROPERTY(bool, isAutoEnabled, true)
public:
    explicit zqFxItem(const QString& name, QObject* parent = nullptr);

    /// One of the user's own effects.
    bool isManual() const { return m_isManual; }
    bool operator==(const zqFxItem& other) const;
    bool operator!=(const zqFxItem& other) const { return !(*this == other); }

    /// The picture of an effect or a group by its name, as a URL; empty when there is none.
    static QString iconOf(const QString& name);

private:
    bool m_isManual;
};
