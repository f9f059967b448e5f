#pragma once

#include <functional>
#include <memory>

#include "kit/base/Value.h"
#include "kit/display/Sprite.h"

// What each kind of item in a sheet is made of, and how it takes its words.
namespace game::SheetItems {

using kit::Value;

float number(const Value& item, std::string_view name, double otherwise = 0);

// A fixed text is the key of a message, or stands as it is.
Value message(const Value& written);

struct Kind {
    std::string_view name;
    std::string takes;  // beside what every item may say
    std::function<void(kit::DisplayObject& object, const Value& item)> show;
    std::function<std::shared_ptr<kit::DisplayObject>(const Value& item)> make;
    std::string_view style;                                      // where the item names none
    std::function<int(const kit::DisplayObject& object)> tells;  // when it changes
};

const Kind& kindOf(const Value& item);  // an error names an item of no known kind

// Makes it, and puts it into the parent. What it shows comes with `show`.
std::shared_ptr<kit::DisplayObject> make(kit::Sprite& parent, const Value& item);

// The item has its words in place of "$title" now.
void show(kit::DisplayObject& object, const Value& item);

// Tells of each tap and change, with the number that goes with it; see Sheet::on. Nothing happens for what takes none.
void listen(kit::DisplayObject& object, const Value& item, std::function<void(int)> call);

}  // namespace game::SheetItems
