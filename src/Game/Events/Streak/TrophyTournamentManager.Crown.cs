namespace Pelloria.Game;

/// <summary>Which crown the player's wins in a row give, what it brings, and on which level.</summary>
public sealed partial class TrophyTournamentManager
{
    private readonly CrownRewards crownRewards = new();

    /// <summary>The player's crown, also if the map has not shown it yet.</summary>
    public CrownKind CurrentCrown => WinStreak.CrownOf(Streak.Wins);

    /// <summary>The crown that the map has shown last.</summary>
    public CrownKind ShownCrown => WinStreak.CrownOf(Streak.ShownWins);

    public bool HasCrownChanged() => ShownCrown != CurrentCrown;

    public List<RewardItem> RewardsOf(CrownKind crown) => crownRewards.Of(crown);

    /// <summary>What the player's crown brings, also if the map has not shown it yet.</summary>
    public List<RewardItem> CurrentRewards => RewardsOf(CurrentCrown);

    /// <summary>
    /// The player has a crown that still counts: it is lost with the next new level that is lost. After the event, or
    /// without new levels, this is false whatever <see cref="CurrentCrown"/> says.
    /// </summary>
    public bool HasActiveCrown => CanWinCrowns && Streak.Wins > 0;

    /// <summary>The level being played can end the player's wins in a row. Only to be asked on the road.</summary>
    public bool IsStreakAtStake => HasActiveCrown && UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;

    /// <summary>
    /// The crown puts its powers on the level being played, or about to be. It does so on the first level after those
    /// that have counted.
    /// </summary>
    public bool BringsPowersToLevel
    {
        get
        {
            var isOnRoad = UserProfile.PlayedEventName.Length == 0;
            return isOnRoad && Streak.IsNewLevel(UserProfile.CurrentLevel) && HasActiveCrown;
        }
    }
}
