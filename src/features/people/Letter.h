#pragma once

#include "features/people/LetterCommand.h"
#include "game/sheets/SheetDialog.h"
#include "kit/controls/TextInput.h"

namespace game {

// The player's letters, those of the server, and a form for a new one, which keeps its words while the tabs change.
class Letter : public SheetDialog {
public:
    static constexpr std::string_view ID = "Letter";

    Letter() : SheetDialog(ID, "people/letters") {}

    static void openBox();                    // with the letters of players
    static void openNews();                   // with those of which one is new
    void update(const Value& whom) override;  // recipient: a form for him

    void refresh();  // the list has changed
    void showContent(int mailid, const std::string& content);
    void showGifts(int mailid, const std::string& gifts);  // they were taken
    void emptyForm();
    void onClose() override;

protected:
    void construct() override;

private:
    enum Tab { INBOX, SYSTEM, WRITING };

    void choose(Tab tab);
    void write(const std::string& recipient);
    void removeOne();
    void remove(int index);
    void removeAll();
    void pickFriend();
    void showWords();
    bool reads(int mailid) const;  // that letter is open
    std::shared_ptr<kit::TextInput> field(std::string_view name) const { return sheet_.find<kit::TextInput>(name); }

    Tab tab_ = INBOX;
    std::shared_ptr<kit::ListOf<LetterVo>> letters_;
    std::string content_;
    int takeable_ = 0;  // the letter that holds something; 0: none
    bool looksForNews_ = false;
};

}  // namespace game
