/*
 * Appends a value to a file in binary mode, so that AMF 3 bytes stay unchanged, and logs the path
 * beforehand.
 */
#include "game/core/FileUtil.h"

#include <filesystem>
#include <fstream>

#include "game/core/CClog.h"
#include "kit/base/Amf3.h"

void game::FileUtil::writer(const std::string& filePath, const kit::Value& what) {
    CClog("log file", "FileUtil", "the log file path : {0}", std::filesystem::absolute(filePath).string());
    std::ofstream file(filePath, std::ios::binary | std::ios::app);
    file << (what.isText() ? what.text() : kit::amf3::write(what)) << std::flush;
    // Catches a failed opening too, and the flush above brings write errors out in time.
    if (!file) CClog(LogTag::ERROR, "FileUtil", "{0} could not be written", filePath);
}
