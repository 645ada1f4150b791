using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The list of the tournament of ghosts. The player's row climbs to its place before their eyes, so it is filled once.
/// </summary>
public sealed class GhostTournamentLeaderboard : StandingsWindow
{
    public StandingsClimb? Climb;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    protected override ISlotTournament Tournament => Ghosts;

    protected override string ScreenName => "ghost_tournament_leaderboard";

    protected override bool FillsOnce => true;

    protected override void OnEnable()
    {
        foreach (var key in GhostTournamentController.BadgeKeys)
            Settings.SetInt(key, 1);
        base.OnEnable();
    }

    protected override void AfterFilling()
    {
        if (Climb != null)
            Climb.Play(Settings.GetInt(GhostTournamentController.ShownRankKey, Ghosts.OwnRank), Ghosts.OwnRank);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (Ghosts.HasList)
            Settings.SetInt(GhostTournamentController.ShownRankKey, Ghosts.OwnRank);
    }

    protected override void OnClosed()
    {
        if (Ghosts.ShouldShowRewardScreen)
            MapQueue.Enqueue(Ghosts.Windows.Prize, PopupPriority.League);
    }
}

/// <summary>The tournament of ghosts begins; the next level is a tap away.</summary>
public sealed class GhostTournamentStartScreen : TournamentStart
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override string ScreenName => "ghost_tournament_start";

    /// <summary>Whoever has no name yet may choose one, so that the others know them.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (!PlayerName.IsOwn)
            MapQueue.Enqueue("UserAvatarSelection", PopupPriority.RuntimeCondition);
    }

    public void OnPlayPressed(Button button)
    {
        if (InputController.IsInputEnabled && UserProfile.LastUnlockedLevel <= UserProfile.TotalLevels)
        {
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            MapQueue.Enqueue(ScreenNames.BoostScreen, PopupPriority.Boost);
        }

        OnClosePressed(button);
    }
}

/// <summary>The tournament of ghosts is over, and has brought no prize.</summary>
public sealed class GhostTournamentClosed : TournamentEnd
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override string ScreenName => "ghost_tournament_closed";

    protected override string WinnersMessage => "txtTournamentOverDesc";

    /// <summary>Only this device forgets the tournament: the player's other ones tell its end, too.</summary>
    protected override void Settle() => GhostTournamentController.Instance.ResetTournament();
}

/// <summary>Opens the prize for the player's place in the tournament of ghosts.</summary>
public sealed class GhostTournamentPrize : TournamentPrize
{
    /// <summary>The place, on the disc of the first three or on a plain one.</summary>
    public SceneObject? Badge;

    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override int Rank => GhostTournamentController.Instance.OwnRank;

    protected override string PointsText => "txt_rewardForWinnerGhost";

    protected override string ScreenName => "ghost_tournament_rewards";

    /// <summary>The tournament's own row has named all prizes; there may be none.</summary>
    protected override bool IsKnown(ISlotTournament tournament) => true;

    protected override void OnEnable()
    {
        if (Badge != null)
            RankBadge.Show(Badge, Rank);
        base.OnEnable();
    }
}
