/*
 * Opens one window on demand, by the name in switches.Show, without the play that would normally
 * lead to it. Clips, login, sharing and review go through Ask with RequestTimeout.Player and no
 * callback, so their results go unused; the till and the letter are called directly.
 */
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Opens the windows of the services by themselves, for those who make them.</summary>
public sealed partial class Online
{
    private const double ShownAfter = 2;

    private void ShowWindow()
    {
        var name = switches.Show;
        // Cleared before the window opens, so that one name opens it once and not again on the
        // next call.
        switches.Show = "";
        switch (name)
        {
            case "clip":
                Ask("show clip", services => services.Ads.Show(AdKind.Rewarded), null, RequestTimeout.Player);
                break;
            case "till":
                Services.Purchases.Buy("com.talmesh.pelloria.coins4");
                break;
            case "login":
                Ask("log in", services => services.Friends.ChooseAccount(), null, RequestTimeout.Player);
                break;
            case "share":
                Ask("share", services => services.Friends.Share(new ShareCard("Level 12 is done!", "Three stars, and the troll is still looking for his hat.", "girl-joy", "")), null, RequestTimeout.Player);
                break;
            case "review":
                Ask("ask for stars", services => services.Review.Ask(), null, RequestTimeout.Player);
                break;
            case "letter":
                // This letter is made up here and shown directly, so it does not pass through Mail
                // or its Arrived event.
                LetterNotice.Show(new Letter("", "you@example.org", "Confirm your address", "Somebody wants to save their progress in a game under this address. If it's you, follow the link.", "gelvora:letter/0"));
                break;
            case "between":
                Ask("show clip", services => services.Ads.Show(AdKind.BetweenLevels), null, RequestTimeout.Player);
                break;
            // Any other name is taken for a screen. Unless EpisodeScreen is on top, the name is
            // put back, so a later call tries again.
            default:
                // The game's own windows stand on the map.
                if (ScreenStack.HasInstance && ScreenStack.Instance.PeekScreenName() == "EpisodeScreen") ScreenStack.Instance.OpenScreen(name);
                else switches.Show = name;
                break;
        }
    }
}
