#include "quarrixlib.h"

namespace quarrix {

namespace {
class NoDevices : public DeviceManager
{
public:
    std::vector<std::shared_ptr<Device>> devices() override { return {}; }
    bool canFindDevices() const override { return false; }
};
} // namespace

DeviceManager& deviceManager()
{
    static NoDevices manager;
    return manager;
}
} // namespace quarrix
