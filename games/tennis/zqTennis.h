#pragma once

#include "zqAbstractGame.h"
#include "zqTennisVisualizer.h"

/// "Tennis": two paddles and a ball; the right one is played by the computer.
class zqTennis : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqTennis(QObject* parent);

    zqAbstractGameVisualizer* getGameVisualizer() const override { return m_engine.get(); }

private:
    std::unique_ptr<zqTennisVisualizer> m_engine = std::make_unique<zqTennisVisualizer>();
};
