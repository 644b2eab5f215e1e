#include "zqOpenFieldEngine.h"

void zqOpenFieldEngine::burstShip(const zqVec2& place, int sound, int livesLeft)
{
    addSparks(place, 30, 1.5f, 0.8f);
    shake(0.5f, 0.05f);
    m_soundEffects.play(sound);
    if (livesLeft > 0)
        m_captions.interrupt().countDown(2, tr("LIVES %1").arg(livesLeft));
    else
        endMatch(tr("GAME OVER"));
}
