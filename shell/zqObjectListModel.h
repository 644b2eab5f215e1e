#pragma once

#include <QAbstractListModel>
#include <QHash>
#include <QVector>

/// A list of objects as a model: one role for each of their properties, and "qtObject" for the object itself.
/// This is the untyped side, which QML sees; C++ uses `zqObjectListModel<T>`.
class zqObjectListModelBase : public QAbstractListModel
{
    Q_OBJECT
    Q_PROPERTY(int count READ count NOTIFY countChanged)
    Q_PROPERTY(int length READ count NOTIFY countChanged) ///< the same, as some lists call it
public:
    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    QHash<int, QByteArray> roleNames() const override { return m_roles; }

    int count() const { return m_items.size(); }
    bool isEmpty() const { return m_items.isEmpty(); }

public slots:
    /// Null for a row that does not exist; views ask for row -1 while a list fills.
    QObject* get(int row) const { return m_items.value(row); }
    /// The first object whose unique id is this one; null when there is none.
    QObject* get(const QString& uid) const;
    int indexOf(QObject* item) const { return m_items.indexOf(item); }
    /// Moves one row; it ends up at `to`.
    void move(int from, int to);
    /// Takes the row out, and deletes its object when the list owns it.
    void remove(int row);
    void removeItem(QObject* item) { remove(indexOf(item)); }
    void clear();

signals:
    /// Follows every insertion and removal: while `rowsInserted` is emitted, `count()` is already the new one.
    void countChanged(int count);

protected:
    /// Properties that carry the model's display text and an object's unique id; may be empty.
    zqObjectListModelBase(
        const QMetaObject& itemType, const QByteArray& displayRole, const QByteArray& uidRole, QObject* parent);
    /// With roles of its own, for which the derived class overrides `data` and says when they change.
    zqObjectListModelBase(const QHash<int, QByteArray>& roles, QObject* parent);

    void announceChange(int row, int role);

    /// Objects without a parent become the list's own.
    void insertObjects(int row, const QVector<QObject*>& items);
    QObject* objectAt(int row) const { return m_items.value(row); }

private slots:
    void onPropertyChanged();

private:
    void watch(QObject* item);
    QObject* takeRow(int row);

    QHash<int, QByteArray> m_roles;
    QMultiHash<int, int> m_rolesOfSignal; ///< by the notify signal's method index
    QByteArray m_displayRole;
    QByteArray m_uidRole;
    QVector<QObject*> m_items;
};

/// An ordered list of objects that QML can show.
template <class T> class zqObjectListModel : public zqObjectListModelBase
{
public:
    explicit zqObjectListModel(QObject* parent, const QByteArray& displayRole = {}, const QByteArray& uidRole = {})
        : zqObjectListModelBase(T::staticMetaObject, displayRole, uidRole, parent)
    {
    }

    zqObjectListModel(const QHash<int, QByteArray>& roles, QObject* parent)
        : zqObjectListModelBase(roles, parent)
    {
    }

    T* at(int row) const { return static_cast<T*>(objectAt(row)); }
    T* byUid(const QString& uid) const { return static_cast<T*>(get(uid)); }
    T* first() const { return at(0); }
    T* last() const { return at(count() - 1); }

    void append(T* item) { insertObjects(count(), {item}); }
    void prepend(T* item) { insertObjects(0, {item}); }
    void insert(int row, T* item) { insertObjects(row, {item}); }
    /// All in one insertion.
    template <class Container> void appendAll(const Container& items)
    {
        insertObjects(count(), QVector<QObject*>(items.begin(), items.end()));
    }

    /// A copy, safe to walk while the list changes.
    QVector<T*> items() const
    {
        QVector<T*> all;
        all.reserve(count());
        for (int row = 0; row < count(); ++row)
            all.append(at(row));
        return all;
    }
};
