#pragma once

#include <QPair>
#include <QString>
#include <QVector>

class zqVisGroup;

/// What a playlist has to know of the program's groups: who holds its entries, and which names are free.
class zqVisGroupRegister
{
public:
    virtual ~zqVisGroupRegister() = default;

    virtual QVector<zqVisGroup*> allGroups() const = 0;
    /// Null when there is no such group.
    virtual zqVisGroup* findGroupById(const QString& id) const = 0;
    /// Follows an entry through playlists to the group that really holds it: that group's id and the entry's there.
    virtual QPair<QString, QString> findRootCustomItem(const zqVisGroup* group, const QString& id) const = 0;

    /// Why a playlist can't have that name, in words for the user; empty when it can.
    virtual QString nameProblem(const QString& name, const zqVisGroup* group) const = 0;
};
