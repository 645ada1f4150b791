using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Opens a window such as the store's till without a reason in the game, for those who make them. <c>--online "show
/// till"</c> asks for one.
/// </summary>
/// <param name="switches">Name the window.</param>
internal sealed class StartWindow(OnlineSwitches switches)
{
    /// <summary>Seconds after the start: before that the game has no place for a window.</summary>
    private const double ShownAfter = 2;

    /// <summary>
    /// Opens the window that <see cref="OnlineSwitches.Show"/> names: one of a service, or any other screen of the
    /// game.
    /// </summary>
    /// <param name="seconds">Since the start of the game.</param>
    internal void OpenIfDue(double seconds)
    {
        if (switches.Show.Length == 0 || seconds <= ShownAfter)
            return;
        var name = switches.Show;
        switches.Show = "";
        switch (name)
        {
            case "clip":
                Online.Ask("show clip", services => services.Ads.Show(AdKind.Rewarded), null, RequestTimeout.Player);
                break;
            case "till":
                Online.Current.Services.Purchases.Buy("com.talmesh.pelloria.coins4");
                break;
            case "login":
                Online.Ask("log in", services => services.Friends.ChooseAccount(), null, RequestTimeout.Player);
                break;
            case "share":
                Online.Ask(
                    "share",
                    services =>
                        services.Friends.Share(
                            new ShareCard(
                                "Level 12 is done!",
                                "Three stars, and the troll is still looking for his hat.",
                                "girl-joy",
                                ""
                            )
                        ),
                    null,
                    RequestTimeout.Player
                );
                break;
            case "review":
                Online.Ask("ask for stars", services => services.Review.Ask(), null, RequestTimeout.Player);
                break;
            case "letter":
                LetterNotice.Show(
                    new Letter(
                        "",
                        "you@example.org",
                        "Confirm your address",
                        "Somebody wants to save their progress in a game under this address. If it's you, follow the link.",
                        "gelvora:letter/0"
                    )
                );
                break;
            case "between":
                Online.Ask(
                    "show clip",
                    services => services.Ads.Show(AdKind.BetweenLevels),
                    null,
                    RequestTimeout.Player
                );
                break;
            default:
                ShowScreen(name);
                break;
        }
    }

    private void ShowScreen(string name)
    {
        var isMapOpen = ScreenStack.HasInstance && ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;
        if (isMapOpen)
            ScreenStack.Instance.OpenScreen(name);
        else
            // Tried again in the next frame.
            switches.Show = name;
    }
}
