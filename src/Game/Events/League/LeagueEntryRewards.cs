using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Welcomes a player who has got into a tournament with a gift, a hammer. It is paid as the window opens.
/// </summary>
public sealed class LeagueEntryRewards : OpeningBox, IWindow
{
    private static readonly RewardItem Hammer = new(GameRewardType.HammerPower, Value: 1, Minutes: 0);

    /// <summary>Has the parts "closed" and "open".</summary>
    public SceneObject? Box;

    // ---- Whether the player is owed the gift ----

    /// <summary>Settings key: 1 while the player is owed the gift, 2 once they have it.</summary>
    internal const string GiftKey = "League_EntryRewardGiven";

    private const int Owed = 1,
        Paid = 2;

    internal static bool IsOwed => Settings.GetInt(GiftKey) == Owed;

    internal static bool IsPaid => Settings.GetInt(GiftKey) == Paid;

    /// <summary>The player has got into a tournament before, and was owed the gift then.</summary>
    internal static bool WasEverOwed => Settings.Has(GiftKey);

    /// <summary>
    /// The window still has to open: the player is owed the gift, and has got their place. The tournament may be over
    /// by now.
    /// </summary>
    internal static bool IsDue => IsOwed && LeagueTournaments.Current is { IsRunning: true } or { IsOver: true };

    internal static void Owe() => Settings.SetInt(GiftKey, Owed);

    /// <summary>
    /// Pays the gift if the player is owed one. Without this window, it pays what a tournament owes that is over
    /// already.
    /// </summary>
    internal static void Pay()
    {
        if (!IsOwed)
            return;
        RewardGiver.Give([Hammer]);
        Settings.SetInt(GiftKey, Paid);
    }

    // ---- The window ----

    protected override void OnEnable()
    {
        Pay();
        StoredLeagueEntry.NoteSeen();
        LeagueManager.Instance.ListNews.MakeDueAtOnce();
        if (LeagueTournaments.Current is { IsRunning: true } tournament)
            tournament.ShouldShowStartScreen = true;
        if (MapScreen.Instance != null)
            MapScreen.Instance.LeagueButtons.ShowRunning();
        var isBlast = LeagueTournaments.CurrentKind == LeagueTournamentType.Blast;
        Analytics.Instance.LogScreen(isBlast ? "blast_tournament_entryrewards" : "star_tournament_entryrewards");
        Open(Box, [Hammer]);
    }

    public void OnOkButtonPressed(Button button) => OnClaimPressed(button);

    /// <summary>The window follows that greets the player in the tournament.</summary>
    void IWindow.OnClosed()
    {
        if (MapController.Instance != null && LeagueTournaments.Current is { IsRunning: true })
            LeagueWindows.QueueStart();
    }

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}
