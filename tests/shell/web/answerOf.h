#pragma once

#include "StagedWeb.h"

#include <QEventLoop>
#include <QTimer>
#include <gtest/gtest.h>

#include <functional>
#include <optional>

/// Waits for a client's answer and returns it.
template <class Client, class Sender, class Argument, class Result = std::decay_t<Argument>>
Result answerOf(Client& client, void (Sender::*signal)(Argument), const std::function<void()>& ask)
{
    std::optional<Result> result;
    QEventLoop loop;
    QObject::connect(&client, signal, &loop, [&](const Result& answer) {
        result = answer;
        loop.quit();
    });
    QTimer::singleShot(5000, &loop, &QEventLoop::quit);
    ask();
    if (!result)
        loop.exec();
    EXPECT_TRUE(result);
    return result.value_or(Result());
}
