#pragma once

#include "zqFolderWatch.h"
#include "zqVisGroup.h"

struct zqVisAbstractKind;

/// The saved presets of all generators, to play in playlists. New ones appear by themselves.
class zqVisAbstractVisGroup : public zqVisGroup
{
    Q_OBJECT
public:
    explicit zqVisAbstractVisGroup(QObject* parent);

protected:
    void initSubmanager() override;

private:
    void refreshPresets();
    void addPresets(const zqVisAbstractKind& kind);

    zqFolderWatch m_folderWatch;
};
