using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Opens the windows of the services, such as the store's, and can have them end in a certain way without being shown.
/// It also shows the letters that these services have written.
/// </summary>
public sealed class OutcomeSection : DeveloperSection
{
    private IReadOnlyList<Letter> letters = [];

    public override string Title => "Windows";

    public override int SortOrder => 5;

    public override void Refresh() =>
        Online.Send("letters", services => services.Mail.GetLetters(), answer => letters = answer.Value ?? []);

    public override IEnumerable<DeveloperLine> Lines() =>
        [.. OpeningLines(), .. EndingLines(), new($"{letters.Count} letters"), .. letters.Select(LineOf)];

    /// <summary>Show a window of a service, or a sign, at once.</summary>
    private static IEnumerable<DeveloperLine> OpeningLines()
    {
        foreach (var window in ServiceWindows.Names)
            yield return new DeveloperLine($"Window: {window}", "show", () => Online.Switches.WindowToShow = window);
        foreach (var (name, show) in Signs)
            yield return new DeveloperLine($"Sign: {name}", "show", show);
    }

    /// <summary>Say how advertisements and purchases go from now on.</summary>
    private static IEnumerable<DeveloperLine> EndingLines()
    {
        var switches = Online.Switches;
        yield return ToggleLine("There are no clips", switches.AreClipsDisabled, () =>
            switches.AreClipsDisabled = !switches.AreClipsDisabled
        );
        yield return new DeveloperLine($"Clips end: {Name(switches.ForcedClipResult)}", "next", () =>
            switches.ForcedClipResult = Next(switches.ForcedClipResult)
        );
        var banner = AdMobBanner.IsSwitchedOn;
        yield return ToggleLine("The banner at the lower edge", banner, () => AdMobBanner.Instance.Switch(!banner));
        yield return new DeveloperLine($"Purchases end: {Name(switches.ForcedPurchaseResult)}", "next", () =>
            switches.ForcedPurchaseResult = Next(switches.ForcedPurchaseResult)
        );
    }

    private static DeveloperLine LineOf(Letter letter) =>
        new($"   {letter.Name}", "read", () => LetterWindow.Open(letter));

    private static (string Name, Action Show)[] Signs =>
    [
        ("wait for the cloud", () => CloudWait.Instance.Begin(nameof(OutcomeSection), seconds: 4)),
        ("progress is on its way", SyncSigns.Instance.ShowProgress),
        ("it has arrived", SyncSigns.Instance.ShowSuccess),
        ("it has not", SyncSigns.Instance.ShowFailure),
    ];

    /// <param name="end">None if the window is shown.</param>
    private static string Name<T>(T? end)
        where T : struct => end?.ToString() ?? "as the player likes";

    /// <summary>
    /// Goes through all ways in which a window can end without being shown, and then back to none: the player ends it.
    /// </summary>
    private static T? Next<T>(T? end)
        where T : struct, Enum
    {
        var all = Enum.GetValues<T>();
        var next = end is { } known ? Array.IndexOf(all, known) + 1 : 0;
        return next < all.Length ? all[next] : null;
    }
}
