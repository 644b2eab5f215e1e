#include "zqOutputHold.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqFxManager.h"
#include "zqService.h"
#include "zqSoundInputManager.h"

void zqOutputHold::set(bool isTaken)
{
    if (m_isTaken == isTaken)
        return;
    m_isTaken = isTaken;
    if (auto* input = findService<zqSoundInputManager>(); input && (m_parts & SoundInput))
        input->setShowInput(!isTaken);
    if (auto* filters = findService(&zqCore::filterManager); filters && (m_parts & SoundGate))
        isTaken ? filters->soundLevelFilter()->beginRest() : filters->soundLevelFilter()->endRest();
    if (auto* effects = findService<zqFxManager>(); effects && (m_parts & Effects))
        effects->block(this, isTaken);
}
