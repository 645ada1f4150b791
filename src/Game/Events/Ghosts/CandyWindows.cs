using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of the tournament of ghosts. The player's row climbs to its place before their eyes, so it is filled once.</summary>
public sealed class CandyTournamentLeaderboard : StandingsWindow
{
    public StandingsClimb? Climb;

    private static CandyTournamentController Sweets => CandyTournamentController.Instance;

    protected override ISlotTournament Tournament => Sweets;

    protected override string ScreenName => "ghost_tournament_leaderboard";

    protected override bool FillsOnce => true;

    protected override void OnEnable()
    {
        foreach (var key in CandyTournamentController.BadgeKeys) Settings.SetInt(key, 1);
        Sweets.doShowLeaderboardInEpisode = false;
        base.OnEnable();
    }

    protected override void OnFilled()
    {
        if (Climb != null) Climb.Play(Settings.GetInt(CandyTournamentController.ShownRankKey, Sweets.UserRank), Sweets.UserRank);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (Sweets.HasList) Settings.SetInt(CandyTournamentController.ShownRankKey, Sweets.UserRank);
    }

    protected override void OnClosed()
    {
        if (Sweets.doShowRewardScreen) EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(Sweets.Windows.Prize, true, PopupPriority.League));
    }
}

/// <summary>The tournament of ghosts begins; the next level is a tap away.</summary>
public sealed class CandyTournamentStartScreen : TournamentStart
{
    protected override ISlotTournament Tournament => CandyTournamentController.Instance;

    protected override string ScreenName => "ghost_tournament_start";

    /// <summary>Whoever has no name yet may choose one, so that the others know them.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (!LeagueManager.HasOwnName) EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("UserAvatarSelection", true, PopupPriority.RuntimeCondition));
    }

    public void OnPlayPressed(Button button)
    {
        if (InputController.canInput && UserProfile.LastUnlokedLevel <= UserProfile.TotalLevels)
        {
            UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(ScreenNames.BoostScreen, true, PopupPriority.Boost));
        }

        OnClosePressed(button);
    }
}

/// <summary>The tournament of ghosts is over, and has brought no prize.</summary>
public sealed class CandyTournamentClosed : TournamentEnd
{
    protected override ISlotTournament Tournament => CandyTournamentController.Instance;

    protected override string ScreenName => "ghost_tournament_closed";

    protected override string Message => "txtTournamentOverDesc";

    /// <summary>Only here: another device tells it, too.</summary>
    protected override void Settle() => CandyTournamentController.Instance.ResetTournamentData();
}

/// <summary>What the player's place in it has won.</summary>
public sealed class CandyTournament_winner : TournamentPrize
{
    /// <summary>The place, on the disc of the first three or on a plain one.</summary>
    public SceneObject? badge;

    protected override ISlotTournament Tournament => CandyTournamentController.Instance;

    protected override int Rank => CandyTournamentController.Instance.UserRank;

    protected override string PointsText => "txt_rewardForWinnerGhost";

    protected override string ScreenName => "ghost_tournament_rewards";

    /// <summary>The tournament's own row has named all prizes; there may be none.</summary>
    protected override bool IsKnown(ISlotTournament tournament) => true;

    protected override void OnEnable()
    {
        if (badge != null) StandingsList.ShowBadge(badge, Rank);
        base.OnEnable();
    }
}
