#include "zqDemoPlayer.h"

#include "zqGameManager.h"

zqDemoPlayer::zqDemoPlayer(QObject* parent)
    : zqAbstractGame("demoPlayer", tr("Demo Player"), parent)
{
    connect(m_engine.get(), &zqDemoPlayerVisualizer::currentGameChanged, this, &zqDemoPlayer::update_currentGame);
}

void zqDemoPlayer::init(const zqGameManager* manager)
{
    m_engine->init(manager->games(), zqDemoPlayerConfig(":/config/demoPlayerConfig.json"));
}
