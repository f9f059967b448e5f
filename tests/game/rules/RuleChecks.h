#pragma once

#include <gtest/gtest.h>

#include <cstddef>

#include "game/rules/Ini_Rules.h"
#include "kit/base/Utf8.h"

namespace game {

// A rule of the data: whoever breaks it reads which row and which field did.
#define EXPECT_FIELD(row, field, rule) EXPECT_TRUE(rule) << "row " << keyOf(row) << ", " #field " = " << (row).field

inline bool isBetween(const std::string& text, std::size_t shortest, std::size_t longest) {
    const std::size_t length = kit::utf16Length(text);
    return length >= shortest && length <= longest;
}

// A field that is more in each row than in the one before, or at least not less.
#define EXPECT_RISING(rows, field) EXPECT_ORDER(EXPECT_LT, rows, field)
#define EXPECT_NEVER_FALLING(rows, field) EXPECT_ORDER(EXPECT_LE, rows, field)
#define EXPECT_ORDER(EXPECTATION, rows, field)                  \
    for (std::size_t place = 1; place < (rows).size(); ++place) \
    EXPECTATION((rows)[place - 1].field, (rows)[place].field) << "row " << keyOf((rows)[place]) << ", " #field

inline const Rule_prop* item(int type) {
    return Ini_Rules::rulePropDict().find(type);
}

}  // namespace game
