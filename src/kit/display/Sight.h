#pragma once

#include <cstdint>

namespace kit {

class DisplayObject;

// What the player can have seen when his finger comes down. He needs a glance to see what is new, and to hold his
// finger back: for so long whatever has appeared, or become another thing, feels none. That was on its way to what
// stood there before. But what he has brought himself, by a finger or the wheel, he expects, and touches as soon as it
// is shown. All that comes soon after he has touched a thing counts so, unless who opens it knows better.
class Sight {
public:
    // The innermost of those under a finger that he knows; null: none of them.
    DisplayObject* known(DisplayObject* under) const;

    void expects(bool something);           // he touches a thing, or nothing
    void follows(DisplayObject& object);    // he scrolls what is in it
    void changes(DisplayObject& object);    // by itself, into another thing
    void surprises(DisplayObject& object);  // it comes by itself, however lately he has touched a thing

    // All that is drawn. A picture that is held back is none to him.
    void draws(DisplayObject& object, bool isHeldBack);
    void shows();

private:
    std::int64_t feelsFrom(const DisplayObject& object) const;

    int picture_ = 0, drawn_ = -1;          // the next one, and the last that was drawn
    std::int64_t shown_ = 0, touched_ = 0;  // when the last picture was, and when he last touched a thing
};

}  // namespace kit
