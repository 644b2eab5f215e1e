#pragma once

#include "SyntheticMusic.h"
#include "zqSoundData.h"

/// The synthetic track as the analysers get it.
class AnalysedMusic : public SyntheticMusic
{
public:
    const zqSoundData* next()
    {
        m_data.Update(SyntheticMusic::next());
        return &m_data;
    }

private:
    zqSoundData m_data;
};
