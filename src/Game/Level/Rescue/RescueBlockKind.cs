namespace Pelloria.Game;

/// <summary>
/// What the offer to play on reminds the player of. The boss and the last kind each have a block of their own in the
/// window, and the others share one.
/// </summary>
internal enum RescueBlockKind
{
    /// <summary>The crown for several wins in a row would be lost.</summary>
    Crown,

    /// <summary>The way through the tournament over five levels would begin anew.</summary>
    FiveLevels,

    /// <summary>The boss, and how little health he has left.</summary>
    Boss,

    /// <summary>The few things that are left to do.</summary>
    Goals,

    /// <summary>So many pieces are left that the window does not list them.</summary>
    ManyLeft,
}

internal static class RescueBlockKinds
{
    /// <summary>What would touch the player most. The first that applies is shown.</summary>
    /// <param name="goals">What was left to do.</param>
    internal static RescueBlockKind Choose(List<GoalLeft> goals)
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        if (isOnRoad && TrophyTournamentManager.Instance.IsStreakAtStake)
            return RescueBlockKind.Crown;
        if (QuitStake.IsInFiveLevels)
            return RescueBlockKind.FiveLevels;
        if (RemainingBossHealth.HasBoss)
            return RescueBlockKind.Boss;
        return goals.Sum(goal => goal.Left) < GoalsLeft.ManyPieces ? RescueBlockKind.Goals : RescueBlockKind.ManyLeft;
    }
}
