/*
 * Checks which offered cover counts as selected, when a selection counts as a change, and how the
 * current cover follows. Offered starts from a current cover and adds an upload with id 70 and the
 * templates 1 and 2. Picking a file leaves the current cover alone until ApplyCover, whereas
 * removing the upload can alter it at once.
 */
#include "workshop/novels/covers/CoverChoice.h"

#include <gtest/gtest.h>

namespace Plumvine::Workshop
{

namespace
{

UserCover const upload{70, "https://example.com/70.png"};

CoverChoice Offered(SelectableCover current)
{
    CoverChoice choice(std::move(current));
    choice.Offer(upload, {1, 2});
    return choice;
}

int64_t MarkedId(CoverChoice const& choice)
{
    // -1 means no selection; 0 would not do, as a picked file without an id reports 0.
    return choice.SelectedCover() ? choice.SelectedCover()->Id() : -1;
}

}

TEST(CoverChoice, MarksTheCurrentCover)
{
    // Template 3 is not offered, so nothing is marked. A user cover is matched with the upload
    // despite its other id and address.
    for (auto const& [current, id] : std::initializer_list<std::pair<SelectableCover, int64_t>>{
             {{TemplateCover{2}}, 2},
             {{TemplateCover{3}}, -1},
             {{UserCover{0, "older address"}}, 70},
             {{FileCover{.Id = 5}}, 5},
             {SelectableCover::EMPTY(), -1},
         })
    {
        auto const choice = Offered(current);
        EXPECT_EQ(MarkedId(choice), id);
        EXPECT_FALSE(choice.Modified());
        EXPECT_EQ(choice.CurrentCover(), current);
    }
}

TEST(CoverChoice, OnlyTheCurrentPhotoIsNoChange)
{
    auto choice = Offered({FileCover{.Path = "a.jpg"}});
    choice.Select(2);
    EXPECT_TRUE(choice.Modified());
    choice.Select(1);
    choice.Select(0);
    EXPECT_FALSE(choice.Modified());
    EXPECT_TRUE(choice.IsCurrent(*choice.SelectedCover()));
}

TEST(CoverChoice, EveryPickReplacesTheUpload)
{
    auto choice = Offered({TemplateCover{1}});
    choice.Pick({.Path = "a.jpg"});
    choice.Pick({.Path = "b.jpg"});
    EXPECT_EQ(choice.Covers().Count(), 4);
    EXPECT_EQ(choice.CurrentCover().Id(), 1);

    choice.ApplyCover();
    // The file has the path of the last pick and takes over id 70 from the upload.
    EXPECT_EQ(choice.CurrentCover(), (SelectableCover{FileCover{.Id = 70, .Path = "b.jpg"}, true}));
}

TEST(CoverChoice, NothingRefersToADeletedUpload)
{
    auto itself = Offered({upload});
    itself.Remove(1);
    EXPECT_EQ(itself.CurrentCover(), SelectableCover::EMPTY());
    EXPECT_EQ(MarkedId(itself), -1);
    EXPECT_FALSE(itself.Modified());
    itself.Pick({});
    EXPECT_EQ(MarkedId(itself), 0);

    // The file shares id 70 with the upload. Removing the upload resets that id to 0, but the file
    // stays selected and unmodified.
    auto replacement = Offered({FileCover{.Id = 70}});
    replacement.Select(2);
    replacement.Remove(2);
    EXPECT_EQ(replacement.CurrentCover().Id(), 0);
    EXPECT_EQ(MarkedId(replacement), 0);
    EXPECT_FALSE(replacement.Modified());
}

}
