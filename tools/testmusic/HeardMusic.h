#pragma once

#include "SyntheticMusic.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"

/// The synthetic track, analysed. All filters hear it while it lives.
class HeardMusic : public SyntheticMusic
{
public:
    HeardMusic() { zqMusicManager::setHeard(&m_manager); }
    ~HeardMusic() { zqMusicManager::setHeard(nullptr); }

    /// Plays the next block.
    void next()
    {
        m_data->Update(SyntheticMusic::next());
        m_manager.updateWith(m_data, 1.0f / AudioBlock::BlocksPerSecond);
    }

private:
    zqMusicManager m_manager;
    std::shared_ptr<zqSoundData> m_data = std::make_shared<zqSoundData>();
};
