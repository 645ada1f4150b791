namespace Pelloria.Game;

/// <summary>
/// The tournament for blasts: special sweets that the player makes in new levels bring points. Best of those who share
/// a slot wins.
/// </summary>
public sealed class BlastTournamentController : LeagueTournament<BlastTournamentController>
{
    public override LeagueTournamentType Kind => LeagueTournamentType.Blast;

    public override ISlotClock EndClock => BlastTournamentClock.Instance;

    public override TournamentWindows Windows { get; } =
        new(
            Start: "TournamentStartScreen",
            List: "Tournament",
            End: "TournamentClosedScreen",
            Prize: "League_Winner_Rewards"
        );

    protected override string Prefix => "";

    public override void AskForPrize(int rank) => LeaguePrizes.FetchForBlasts(rank, Leagues.League);

    /// <param name="blasts">So far in the level that is being played. A trail of a combination brings half a
    /// one.</param>
    public void ShowLevelScore(float blasts) => TellLeagueScore((int)MathF.Ceiling(blasts));
}

/// <summary>Counts down to the end of the tournament for blasts.</summary>
public sealed class BlastTournamentClock : SlotClock<BlastTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => BlastTournamentController.Instance.OnTimeLeft(left);
}
