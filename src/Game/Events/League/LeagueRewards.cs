using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player has got into a tournament: a hammer to begin with. It is theirs as the window opens.</summary>
public sealed class League_EntryRewards : OpeningBox, IWindow
{
    private static readonly RewardDetails Hammer = new(GameRewardType.HammerPower, 1, 0);

    /// <summary>Has the parts "closed" and "open".</summary>
    public SceneObject? Gift_Box;

    /// <summary>Once for each tournament that the player gets into.</summary>
    internal static void Pay()
    {
        if (!LeagueManager.OwesEntryGift) return;
        RewardRow.Pay([Hammer]);
        Settings.SetInt(LeagueManager.EntryRewardKey, 2);
    }

    protected override void OnEnable()
    {
        var (league, kind) = (LeagueManager.Instance, LeagueManager.CurrentTournament);
        Pay();
        Settings.SetInt(LeagueManager.SeenKey, 1);
        league.doShowLeaderboardScreen = true;
        if (LeagueManager.Running is { isTournamentStarted: true } tournament) tournament.doShowStartScreen = true;
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.ShowRunningLeague();
        Analytics.Instance.LogScreenName(kind == LeaderBoardTournaments.Blast ? "blast_tournament_entryrewards" : "star_tournament_entryrewards");
        Open(Gift_Box, [Hammer], 1);
    }

    public void OnOkButtonPressed(Button button) => OnClaimPressed(button);

    /// <summary>Then the tournament begins.</summary>
    void IWindow.OnClosed()
    {
        if (EpisodeScreenManager.instance != null && LeagueManager.Running is { isTournamentStarted: true }) EpisodeScreenManager.instance.ShowLeaderbaordTournament_StartScreen();
    }

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}

/// <summary>What the player's place in a tournament of the leagues has won. Once it is taken, the news about the league follows.</summary>
public sealed class League_WinnerRewards : TournamentPrize, IWindow
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;

    protected override int Rank => Math.Max(Settings.GetInt(LeagueManager.RankKey, 1), 1);

    private static bool IsStar => LeagueManager.CurrentTournament == LeaderBoardTournaments.Star;

    protected override string PointsText => IsStar ? "txt_rewardForWinnerStar" : "txt_rewardForWinnerPower";

    protected override string ScreenName => IsStar ? "star_tournament_rewards" : "blast_tournament_rewards";

    protected override void OnEnable()
    {
        var league = LeagueManager.Instance;
        league.doShowLeaderboardScreen = league.doShowLeaderboardScreenAfterLevel = false;
        base.OnEnable();
    }

    private static bool IsClaimed => Settings.GetInt(LeagueManager.ClaimedKey) == 1;

    /// <summary>The news opens when this window has gone.</summary>
    void IWindow.OnClosed()
    {
        if (IsClaimed) Darkness.StayFor(Object.Require<WindowTransition>().DespawnDelay);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (IsClaimed) LeagueManager.Instance.DisplayLeagueStatusChangeScreen();
    }
}
