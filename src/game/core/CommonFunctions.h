#pragma once

#include <string>
#include <string_view>

namespace game::CommonFunctions {

void CommonInit();  // loads the banned words; before that nothing is banned

std::string plain(std::string_view words);         // of others, for a text with markup: they are read as they stand
std::string filter(std::string_view content);      // for what players say: banned words and markup taken out
std::string filterHtml(std::string_view content);  // for what others have filtered

bool checkIllegal(std::string_view content);   // unfit for a name
bool checkNullText(std::string_view content);  // nothing but blanks
bool checkChar(std::string_view content);      // holds something else than Latin and Korean letters and digits

}  // namespace game::CommonFunctions
