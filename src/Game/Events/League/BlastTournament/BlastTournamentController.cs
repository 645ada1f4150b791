namespace Pelloria.Game;

/// <summary>
/// The tournament for blasts: special sweets that the player makes in new levels bring points, by which the players of
/// a slot are ranked. It was the first of its kind, so its settings have no prefix.
/// </summary>
public sealed class BlastTournamentController()
    : LeagueTournament<BlastTournamentController>(LeagueTournamentType.Blast, settingsPrefix: "")
{
    public override ISlotClock EndClock => BlastTournamentClock.Instance;

    public override TournamentWindows Windows { get; } =
        new(
            Start: "TournamentStartScreen",
            List: "Tournament",
            NoPrize: "TournamentClosedScreen",
            Prize: "League_Winner_Rewards"
        );

    /// <param name="blasts">Those of the level that is being played. Some special sweets count half, so it may be
    /// 3.5, which is shown as 4.</param>
    public void ShowLevelScore(float blasts) => RaiseLevelScoreChanged((int)MathF.Ceiling(blasts));
}

/// <summary>Counts down to the end of the tournament for blasts.</summary>
public sealed class BlastTournamentClock : SlotClock<BlastTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => BlastTournamentController.Instance.OnTimeLeft(left);
}
