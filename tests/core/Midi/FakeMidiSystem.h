#pragma once

#include "coremidi.h"

/// MIDI devices that the test plugs, unplugs and plays.
class FakeMidiSystem : public coremidi::System
{
public:
    std::vector<coremidi::Source> sources() override { return plugged; }
    std::unique_ptr<coremidi::Connection> connect(int id, coremidi::Receiver receiver) override
    {
        struct Port : coremidi::Connection
        {
            explicit Port(FakeMidiSystem& system)
                : system(system)
            {
            }
            ~Port() override { system.openId = -1; }
            bool isLost() const override { return plugs != system.plugs; }
            FakeMidiSystem& system;
            const int plugs = system.plugs;
        };
        if (isBusy)
            return nullptr;
        openId = id;
        play = std::move(receiver);
        return std::make_unique<Port>(*this);
    }

    std::vector<coremidi::Source> plugged{{1, "Keys"}, {2, "Pad"}};
    bool isBusy = false;
    int openId = -1;
    int plugs = 0; ///< how often all devices were out and in again at once
    coremidi::Receiver play;
};
