#include "zqDemoPlayer.h"

#include "zqGameManager.h"

zqDemoPlayer::zqDemoPlayer(QObject* parent)
    : zqAbstractGame("demoPlayer", tr("Demo Player"), std::make_unique<zqDemoPlayerVisualizer>(), {}, parent)
{
    connect(engine(), &zqDemoPlayerVisualizer::currentGameChanged, this, &zqDemoPlayer::update_currentGame);
}

void zqDemoPlayer::init(const zqGameManager* manager)
{
    engine()->init(manager->games(), zqDemoPlayerConfig(":/config/demoPlayerConfig.json"));
}
