using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Opens a window, such as the store's till, for those who want to look at it: nothing in the game need lead there.
/// They ask for it by the start option <c>--online "show till"</c>, or in the developer panel.
/// </summary>
/// <param name="switches">Name the window.</param>
internal sealed class ServiceWindows(OnlineSwitches switches)
{
    /// <summary>Seconds after the start: before that the game has no place for a window.</summary>
    private const double ShownAfter = 2;

    /// <summary>What the till offers then.</summary>
    private const string SampleProduct = "com.talmesh.pelloria.coins4";

    /// <summary>By the names with which they are asked for. Any other name is that of a screen.</summary>
    private static readonly (string Name, Action Show)[] All =
    [
        ("clip", () => ShowClip(AdKind.Rewarded)),
        ("between", () => ShowClip(AdKind.BetweenLevels)),
        ("till", () => Online.Current.Services.Purchases.Buy(SampleProduct)),
        ("login", () => Ask("log in", services => services.Friends.ChooseAccount())),
        ("share", () => Ask("share", services => services.Friends.Share(SampleCard))),
        ("review", () => Ask("ask for stars", services => services.Review.AskForStars())),
        ("letter", () => LetterNotice.Show(SampleLetter)),
    ];

    private static ShareCard SampleCard =>
        new("Level 12 is done!", "Three stars, and the troll is still looking for his hat.", "girl-joy", Link: "");

    private static Letter SampleLetter =>
        new(
            Name: "",
            To: "you@example.org",
            "Confirm your address",
            "Somebody wants to save their progress in a game under this address. If it's you, follow the link.",
            "gelvora:letter/0"
        );

    internal static IEnumerable<string> Names => All.Select(window => window.Name);

    /// <summary>
    /// Opens the window that <see cref="OnlineSwitches.WindowToShow"/> names, if there is one. Called in every frame.
    /// </summary>
    /// <param name="seconds">Since the start of the game.</param>
    internal void OpenIfDue(double seconds)
    {
        var isDue = switches.WindowToShow.Length > 0 && seconds > ShownAfter;
        if (isDue)
            OpenOrWait(switches.WindowToShow);
    }

    private void OpenOrWait(string name)
    {
        var showWindow = Array.Find(All, window => window.Name == name).Show;
        var isScreen = showWindow is null;
        // A screen lies above the map, and waits for it.
        if (isScreen && !IsMapOpen)
            return;
        switches.WindowToShow = "";
        if (isScreen)
            ScreenStack.Instance.OpenScreen(name);
        else
            showWindow!();
    }

    private static bool IsMapOpen =>
        ScreenStack.HasInstance && ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    private static void ShowClip(AdKind kind) => Ask("show clip", services => services.Ads.Show(kind));

    private static void Ask<T>(string what, Func<Services, Task<T>> request) =>
        Online.Send(what, request, answer: null, RequestTimeout.Player);
}
