using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player has got into a tournament: a hammer to begin with. It is theirs as the window opens.</summary>
public sealed class LeagueEntryRewards : OpeningBox, IWindow
{
    private static readonly RewardItem Hammer = new(GameRewardType.HammerPower, 1, 0);

    /// <summary>Has the parts "closed" and "open".</summary>
    public SceneObject? Box;

    /// <summary>Once for each tournament that the player gets into.</summary>
    internal static void Pay()
    {
        if (!LeagueManager.OwesEntryGift) return;
        RewardStrip.Pay([Hammer]);
        Settings.SetInt(LeagueManager.EntryRewardKey, 2);
    }

    protected override void OnEnable()
    {
        var kind = LeagueManager.CurrentTournament;
        Pay();
        Settings.SetInt(LeagueManager.SeenKey, 1);
        LeagueManager.Instance.ListNews.ShowAtOnce();
        if (LeagueManager.Running is { IsRunning: true } tournament) tournament.AnnounceStart();
        if (MapScreen.Instance != null) MapScreen.Instance.ShowRunningLeague();
        Analytics.Instance.LogScreen(kind == LeagueTournamentType.Blast ? "blast_tournament_entryrewards" : "star_tournament_entryrewards");
        Open(Box, [Hammer], 1);
    }

    public void OnOkButtonPressed(Button button) => OnClaimPressed(button);

    /// <summary>Then the tournament begins.</summary>
    void IWindow.OnClosed()
    {
        if (MapController.Instance != null && LeagueManager.Running is { IsRunning: true }) MapController.Instance.QueueLeagueStart();
    }

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}

/// <summary>What the player's place in a tournament of the leagues has won. Once it is taken, the news about the league follows.</summary>
public sealed class LeagueWinnerRewards : TournamentPrize, IWindow
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;

    protected override int Rank => Math.Max(Settings.GetInt(LeagueManager.RankKey, 1), 1);

    private static bool IsStar => LeagueManager.CurrentTournament == LeagueTournamentType.Star;

    protected override string PointsText => IsStar ? "txt_rewardForWinnerStar" : "txt_rewardForWinnerPower";

    protected override string ScreenName => IsStar ? "star_tournament_rewards" : "blast_tournament_rewards";

    protected override void OnEnable()
    {
        LeagueManager.Instance.ListNews.Forget();
        base.OnEnable();
    }

    private static bool IsClaimed => Settings.GetInt(LeagueManager.ClaimedKey) == 1;

    /// <summary>The news opens when this window has gone.</summary>
    void IWindow.OnClosed()
    {
        if (IsClaimed) Darkness.StayFor(Object.Require<WindowTransition>().CloseDelay);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (IsClaimed) LeagueManager.Instance.QueueLeagueChange();
    }
}
