#include "game/sheets/PagedGrid.h"

#include "game/assets/UIAssets.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr float BESIDE = 42, BELOW = 22;  // from the places to the middle of the buttons, and of the dots
constexpr float HANGS = 10;               // a name below its place
constexpr float LEADS_NOWHERE = 0.3F;     // opacity

int pagesOf(int entries, int onOne) {
    return std::max((entries + onOne - 1) / onOne, 1);
}

}  // namespace

PagedGridBase::PagedGridBase(const Look& look, std::shared_ptr<kit::List> list) : look_(look), list_(std::move(list)) {
    const float width = look.dx * look.columns, height = look.dy * look.rows;
    add(list_);
    list_->setLayout({.kind = kit::Layout::Kind::TiledRows, .paging = kit::Layout::Paging::Sideways});
    list_->setSize({.width = width, .height = height + HANGS});
    list_->restyle().vertical = false;
    list_->restyle().paged = true;
    list_->restyle().draggable = look.draggable;
    list_->restyle().bars = kit::Scroller::Bars::None;

    back_ = addFlip(-BESIDE, -1), forth_ = addFlip(width - look.lastGap + BESIDE, 1);
    dots_ = add<kit::PageIndicator>();
    dots_->x = (width - look.lastGap) / 2, dots_->y = height + BELOW;
    dots_->on(kit::Event::CHANGE, [this](const kit::Event&) { turnTo(dots_->page()); });
    list_->on(kit::Event::SCROLL_COMPLETE, [this](const kit::Event&) {
        pagesChanged();
        dispatch(kit::Event::SCROLL_COMPLETE);
    });
}

std::shared_ptr<kit::Image> PagedGridBase::addFlip(float x, int direction) {
    const auto flip = kit::centred(add<kit::Image>(UIAssets::getTexture("btn_flip_over")));
    flip->x = x, flip->y = look_.dy * look_.rows / 2.F;
    flip->scaleX = static_cast<float>(-direction);
    flip->onTap(life(), [this, direction] {
        MusicPlayer::playEffect("btn");
        turnTo(page() + direction);
    });
    return flip;
}

int PagedGridBase::page() const {
    return list_->horizontalPage();
}

int PagedGridBase::pages() const {
    return pagesOf(list_->size(), onOnePage());
}

void PagedGridBase::turnTo(int page, double seconds) {
    list_->scrollToPage(std::clamp(page, 0, pages() - 1), 0, seconds);
    if (seconds == 0) pagesChanged();
}

int PagedGridBase::placesFor(int entries) const {
    return look_.blanks ? pagesOf(entries, onOnePage()) * onOnePage() : entries;
}

int PagedGridBase::dots() const {
    return pagesOf(list_->size(), look_.perDot ? look_.perDot : onOnePage());
}

void PagedGridBase::pagesChanged() {
    back_->opacity = page() > 0 ? 1 : LEADS_NOWHERE;
    forth_->opacity = page() + 1 < pages() ? 1 : LEADS_NOWHERE;
    dots_->visible = look_.dotted && dots() > 1;
    back_->visible = forth_->visible = look_.flips && pages() > 1;
    dots_->setPages(dots());
    dots_->setPage(std::min(page(), dots() - 1));
    dots_->centrePivot();
    dots_->scaleX = dots_->scaleY = 1;
    dots_->scaleX = dots_->scaleY = std::min(1.F, look_.dx * look_.columns / dots_->width());  // hundreds of things
}

}  // namespace game
