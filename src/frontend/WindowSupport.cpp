/*
 * Leads the player to the makers: a letter by mail, and up to three places that open in their app
 * or as a page. Addresses are looked up by key, and a key without one switches its button off.
 * IsOfUse and Show ask about the same keys, so the window is of use exactly when it has a button
 * to offer.
 */
#include "frontend/WindowSupport.h"

#include "engine/core/Engine.h"
#include "engine/services/OpenAddress.h"
#include "engine/services/Web.h"
#include "frontend/Links.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>

static constexpr const char *kEmail = "url_email", *kDiscord = "url_discord", *kFacebook = "url_facebook",
                            *kTwitter = "url_twitter";

static bool Leads(const char* key) { return !AddressOf(key).empty(); }

bool WindowSupport::IsOfUse()
{
    const char* keys[] = {kEmail, kDiscord, kFacebook, kTwitter};
    return std::ranges::any_of(keys, Leads);
}

void WindowSupport::Show()
{
    constexpr float kDistance = 197;
    email->SetActive(Leads(kEmail));
    ShowRow({{discord, Leads(kDiscord)}, {facebook, Leads(kFacebook)}, {twitter, Leads(kTwitter)}}, kDistance);
    object->SetActive(true);
}

bool WindowSupport::OnBackKey()
{
    Hide();
    return true;
}

std::string WindowSupport::EscapeURL(std::string_view text) { return EscapeForAddress(text); }
bool WindowSupport::IsFBAppInstalled() { return IsAppInstalled("com.facebook.katana"); }
bool WindowSupport::IsTwitterAppInstalled() { return IsAppInstalled("com.twitter.android"); }
bool WindowSupport::IsDiscordAppInstalled() { return IsAppInstalled("com.discord"); }

// The letter says by itself what helps to answer it.
void WindowSupport::OnClick_Email()
{
    const GameDataManager& data = GameDataManager::Instance();
    // The text has to take three values in this order: model, system, device.
    const std::string body = Format(data.GetText("email_body"), DeviceModel(), OperatingSystem(), DeviceId());
    // Subject and body are escaped, since a space, an ampersand or a line break in them would
    // otherwise spoil the address.
    OpenAddress("mailto:" + AddressOf(kEmail) + "?subject=" + EscapeURL(data.GetText("email_subject")) +
                "&body=" + EscapeURL(body));
}

// The app, where it is there, else the page. The app's address stands under the same key with a 2.
static void OpenPlace(const std::string& key, bool (*hasApp)())
{
    const std::string inApp = AddressOf(key + "2");
    // Checked from left to right: the app is looked for only if it has an address, and the page
    // follows as well if the app's address fails to open. For url_discord the app's key is
    // url_discord2.
    if (inApp.empty() || !hasApp() || !OpenAddress(inApp))
        OpenAddress(AddressOf(key));
}

void WindowSupport::OnClick_Facebook() { OpenPlace(kFacebook, IsFBAppInstalled); }
void WindowSupport::OnClick_Twitter() { OpenPlace(kTwitter, IsTwitterAppInstalled); }
void WindowSupport::OnClick_Discord() { OpenPlace(kDiscord, IsDiscordAppInstalled); }

void WindowSupport::Describe(TypeBuilder<WindowSupport>& type)
{
    FIELDS(type, email, discord, facebook, twitter);
    HANDLERS(type, Show, Hide, OnClick_Email, OnClick_Facebook, OnClick_Twitter, OnClick_Discord);
}
