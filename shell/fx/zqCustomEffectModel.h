#pragma once

#include <QAbstractListModel>
#include <QSet>
#include <QStringList>

/// A list of effect names, each with a switch.
class zqCustomEffectModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Role
    {
        enabledRole = Qt::UserRole + 1,
        iconRole,
        nameRole
    };

    using QAbstractListModel::QAbstractListModel;

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    QString effectName(int row) const { return m_effects.value(row); }
    int indexOf(const QString& effect) const { return m_effects.indexOf(effect); }
    const QStringList& effects() const { return m_effects; }
    const QSet<QString>& enabledEffects() const { return m_enabled; }

public slots:
    void append(const QStringList& effects);
    void append(const QString& effect) { append(QStringList(effect)); }
    /// Takes out the first row of that name, and its switch.
    void remove(const QString& effect);
    /// Effects may be switched on before they are listed.
    void setEnabled(const QString& effect, bool enabled);
    void setEnabledAll(bool enabled);
    void clear();
    /// The row ends up at the destination; rows outside the list do nothing.
    void move(int sourceIndex, int destinationIndex);

signals:
    void moved(int sourceIndex, int destinationIndex);

private:
    QStringList m_effects;
    QSet<QString> m_enabled;
};
