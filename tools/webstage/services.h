#pragma once

#include "StageLogins.h"

#include <QJsonObject>

using Services = std::map<QString, WebStage::Service>; ///< by host

void addTexts(Services& services);
void addFigures(Services& services, StageLogins& logins);

WebStage::Answer answerOf(const QJsonObject& object);
extern const WebStage::Answer NothingThere;
/// A counter that grows by so many a minute, now and then by none.
int growing(int start, int perMinute);
