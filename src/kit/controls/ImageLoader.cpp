/*
 * Holds at most one image, reuses it when the texture changes, and scales it to lie centred within
 * the control.
 */
#include "kit/controls/ImageLoader.h"

#include <algorithm>

namespace kit {

void ImageLoader::setSource(TexturePtr source) {
    source_ = std::move(source);
    if (!source_) {
        if (image_) remove(*image_);
        image_ = nullptr;
    } else if (image_) {
        image_->setTexture(source_);
    } else {
        image_ = add<Image>(source_);
    }
    // Another texture can have other proportions, so the size must be measured again.
    invalidate();
}

Size ImageLoader::measured(const Given& given) {
    if (!source_) return {};
    const float width = source_->width(), height = source_->height();
    // A texture of 200 by 100 with a given width of 50 becomes 25 high; the width returned here
    // gives way to the given one.
    if (given.width && width > 0) return {width, height * *given.width / width};
    if (given.height && height > 0) return {width * *given.height / height, height};
    return {width, height};
}

void ImageLoader::arrange(Size size) {
    if (!image_) return;
    Size shown = size;
    if (source_->width() > 0 && source_->height() > 0) {
        // The smaller ratio lets both sides fit: 200 by 100 in a square of 100 is shown as 100 by
        // 50, with 25 free above and below.
        const float scale = std::min(size.width / source_->width(), size.height / source_->height());
        shown = {source_->width() * scale, source_->height() * scale};
    }
    image_->setWidth(shown.width);
    image_->setHeight(shown.height);
    image_->x = (size.width - shown.width) / 2;
    image_->y = (size.height - shown.height) / 2;
}

}  // namespace kit
