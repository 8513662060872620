#include "support/PainterTest.h"

#include "platform/ui/Controls.h"

TEST_F(PainterTest, APictureThatStandsStillIsDrawnOnce) {
    EXPECT_TRUE(Draws());  // also an empty screen
    EXPECT_FALSE(Draws());
    canvas->Add<Canvas>();
    Ref<Text> text = node->Add<Text>();
    text->text = "1:00";
    EXPECT_TRUE(Draws());
    EXPECT_FALSE(Draws());
    text->text = "0:59";
    EXPECT_TRUE(Draws());
    painter.Forget();
    EXPECT_TRUE(Draws());
    EXPECT_FALSE(Draws());
}

TEST_F(PainterTest, ATextureIsSeenToComeToFillAndToBeReplaced) {
    canvas->Add<Canvas>();
    Ref<RawImage> image = node->Add<RawImage>();
    auto make = [] {
        auto texture = MakeOwned<Texture>();
        texture->width = texture->height = 1;
        return texture;
    };
    Owned<Texture> texture = make();
    image->texture = texture;
    EXPECT_TRUE(Draws());
    texture->pixels = {0xffffffff};
    EXPECT_TRUE(Draws());
    for (int i = 0; i < 20; ++i) {  // the memory of one that has ended is likely to be the next one's
        texture = {};
        Object::FreeEnded();
        texture = make();
        texture->pixels = {0xff0000ff};
        image->texture = texture;
        ASSERT_TRUE(Draws());
        ASSERT_FALSE(Draws());
    }
}
