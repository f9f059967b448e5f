#include "launcher/LogToServer.h"

#include "kit/platform/Http.h"
#include "shell/LogLine.h"
#include "shell/ShellConfig.h"

namespace launcher {

void LogToServer::upload(std::string_view clazz, std::string_view fun, std::string_view message) {
    static const kit::Scope wholeRun;
    const std::string line = "[" + device + "] " + shell::logLine(clazz, fun, message) + "\n";
    const std::string address = shell::ShellConfig::instance().logService + "/log/log?content=";
    kit::httpGet(wholeRun, address + shell::UrlEncode(line), [](const kit::HttpReply&) {});
}

}  // namespace launcher
