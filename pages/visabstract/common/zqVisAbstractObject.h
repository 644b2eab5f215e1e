#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

#include <QStringList>
#include <QVariantMap>

/// From min to max, both included.
struct zqVARange
{
    int min = 0;
    int max = 0;
};

/// One parameter of a generator: a whole number that a slider or a box shows.
class zqVisAbstractObject : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(QString title READ title CONSTANT)
    /// Its key in preset files.
    Q_PROPERTY(QString id READ id CONSTANT)
    Q_PROPERTY(int min_value READ min_value CONSTANT)
    Q_PROPERTY(int max_value READ max_value CONSTANT)
    /// Texts of a parameter that is chosen from a list; empty for a slider.
    Q_PROPERTY(QStringList valueList READ valueList CONSTANT)
    ZQ_PROPERTY(int, value, 0)
    /// Keeps its value, also when the others are drawn anew.
    ZQ_PROPERTY(bool, locked, false)
    /// The value in words.
    ZQ_READONLY_PROPERTY(QString, text, {})
public:
    zqVisAbstractObject(
        const QString& title, const QString& id, zqVARange range, zqVARange random, int defaultValue, QObject* parent);

    QString title() const { return m_title; }
    QString id() const { return m_id; }
    int min_value() const { return m_range.min; }
    int max_value() const { return m_range.max; }
    QStringList valueList() const { return m_valueList; }

    /// Makes the value the row of a list, of which chance takes those from `firstRandom` on. Before anybody looks.
    void setValueList(const QStringList& texts, int firstRandom = 0);
    void setRandomRange(zqVARange range) { m_random = range; }

    void reset() { set_value(m_defaultValue); }
    void randomize();

    /// The value in a preset file, within the limits; the default when the file has none.
    int storedValue(const QVariantMap& file) const;
    void load(const QVariantMap& file) { set_value(storedValue(file)); }

private:
    QString m_title;
    QString m_id;
    zqVARange m_range;
    zqVARange m_random;
    int m_defaultValue;
    QStringList m_valueList;
};
