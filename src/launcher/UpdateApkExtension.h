#pragma once

#include <string>

namespace launcher::UpdateApkExtension {

std::string getDeviceInfo();  // JSON; with "deviceid" where the system lets programs know one

// Fetches a whole package. A desktop leaves that to the player's browser and needs no words for it.
void updateApk(const std::string& title, const std::string& content, const std::string& apkUrl);

}  // namespace launcher::UpdateApkExtension
