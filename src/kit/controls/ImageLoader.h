#pragma once

#include "kit/controls/Control.h"
#include "kit/display/Image.h"

namespace kit {

// A picture in a control: measures itself from it, or fits it, undistorted, into the size that it is given.
class ImageLoader : public Control {
public:
    explicit ImageLoader(TexturePtr source = nullptr) { setSource(std::move(source)); }

    const TexturePtr& source() const { return source_; }
    void setSource(TexturePtr source);  // null: empty

protected:
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    TexturePtr source_;
    std::shared_ptr<Image> image_;
};

}  // namespace kit
