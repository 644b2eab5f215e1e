#pragma once

#include "zqObjectListModel.h"
#include "zqVisGroup.h"

/// Groups by title, found by their `groupId`.
class zqVisGroupListModel : public zqObjectListModel<zqVisGroup>
{
public:
    explicit zqVisGroupListModel(QObject* parent)
        : zqObjectListModel(parent, "title", "groupId")
    {
    }
};
