#include "launcher/UpdateApkExtension.h"

#include <sys/utsname.h>

#include "kit/base/Json.h"
#include "kit/platform/Device.h"

namespace launcher {

std::string UpdateApkExtension::getDeviceInfo() {
    utsname system{};
    if (uname(&system) != 0) return {};
    return kit::json::write({{"system", system.sysname}, {"release", system.release}, {"machine", system.machine}});
}

void UpdateApkExtension::updateApk(const std::string&, const std::string&, const std::string& apkUrl) {
    kit::openInBrowser(apkUrl);
}

}  // namespace launcher
