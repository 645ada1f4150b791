using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament for stars: each new star of a level brings points, also in levels that were won before.
/// </summary>
public sealed class StarTournamentController()
    : LeagueTournament<StarTournamentController>(LeagueTournamentType.Star, settingsPrefix: "Star")
{
    /// <summary>
    /// Settings key: 0 while the player is still to be told that levels won before can bring more stars, 1 once that is
    /// done or no tournament runs. A start of the game during a tournament sets it back to 0.
    /// </summary>
    internal const string HelpKey = "Show_PreviousLevel_Help";

    public override ISlotClock EndClock => StarTournamentClock.Instance;

    public override TournamentWindows Windows { get; } =
        new(
            Start: "StarTournamentStartScreen",
            List: "StarTournament-1",
            NoPrize: "StarTournamentClosedScreen",
            Prize: "League_Winner_Rewards"
        );

    protected override void OnStarted(bool isNew)
    {
        SetHelpDue(true);
        base.OnStarted(isNew);
    }

    protected override void OnReset()
    {
        SetHelpDue(false);
        base.OnReset();
    }

    internal static void SetHelpDue(bool isDue) => Settings.SetInt(HelpKey, isDue ? 0 : 1);

    /// <param name="points">What the new stars of the level that is being played have brought so far.</param>
    public void ShowLevelScore(int points) => RaiseLevelScoreChanged(points);
}

/// <summary>Counts down to the end of the tournament for stars.</summary>
public sealed class StarTournamentClock : SlotClock<StarTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => StarTournamentController.Instance.OnTimeLeft(left);
}
