/*
 * Opens the gallery scene on the real content and goes through it by keys: Down for an item's
 * variants, Right for the next item, Tab for the next page. The log has to stay empty all the way,
 * and at the end the menu is opened and closed.
 */
#include "devtools/Gallery.h"
#include "SourceFolder.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Host.h"
#include "engine/ui/Label.h"
#include "framework/Register.h"

#include <gtest/gtest.h>

// Whatever the game has can be opened, and none of it is broken.
TEST(Gallery, ShowsEverythingWithoutAComplaint)
{
    Host::Options options;
    options.folders.content = SourceFolder() / "content";
    Host host(options);
    RegisterFramework();
    RegisterGallery();
    LogCapture log;
    LoadScene("gallery");
    host.Step(2);
    ASSERT_FALSE(FindComponents<Gallery>().empty());
    Gallery& gallery = *FindComponents<Gallery>()[0];

    for (const GalleryPage& page : GalleryPages())
    {
        for (const std::string& item : page.items)
        {
            // The space keeps a longer name with the same beginning from passing.
            EXPECT_TRUE(gallery.label_Item->Text().starts_with(item + " ")) << gallery.label_Item->Text();
            // Only the screens are asked for their variants; elsewhere one press of Down does.
            const std::size_t variants = page.name == "Screens" ? page.variants(item).size() : 1;
            for (std::size_t i = 0; i < variants; ++i)
            {
                host.Key("Down");
                host.Step();
            }
            host.Key("Right");
            host.Step();
        }
        EXPECT_EQ(log.Text(), "") << page.name;
        host.Key("Tab");
        host.Step();
    }
    EXPECT_TRUE(host.Click("item"));
    EXPECT_TRUE(gallery.menu->IsActive());
    EXPECT_TRUE(host.Click("tabs[2]"));
    host.Key("Escape");
    host.Step();
    EXPECT_FALSE(gallery.menu->IsActive());
}
