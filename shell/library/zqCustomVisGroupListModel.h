#pragma once

#include "zqCustomVisGroup.h"
#include "zqObjectListModel.h"

/// Playlists by title, found by their `groupId`.
class zqCustomVisGroupListModel : public zqObjectListModel<zqCustomVisGroup>
{
public:
    explicit zqCustomVisGroupListModel(QObject* parent)
        : zqObjectListModel(parent, "title", "groupId")
    {
    }
};
