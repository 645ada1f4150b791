using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tournament for blasts.</summary>
public sealed class BlastTournamentController : LeagueTournament<BlastTournamentController>
{
    /// <summary>It has begun (1), has ended without a prize (2) or with one (3).</summary>
    public static event Action<int>? OnWindowDue;

    public override LeagueTournamentType Kind => LeagueTournamentType.Blast;

    public override ISlotClock EndClock => BlastTournamentClock.Instance;

    public override TournamentWindows Windows { get; } = new("TournamentStartScreen", "Tournament", "TournamentClosedScreen", "League_Winner_Rewards");

    protected override string Prefix => "";

    protected override void TellResult(bool hasWon) => Listeners.Call(OnWindowDue, hasWon ? 3 : 2);

    public override void AskForPrize(int rank) => Cloud.FetchBlastReward(rank, Leagues.League);

    /// <summary>Blasts so far in the level that is being played.</summary>
    public void ShowLevelScore(float blasts) => TellLeagueScore((int)MathF.Ceiling(blasts));
}

/// <summary>Of the tournament for blasts.</summary>
public sealed class BlastTournamentClock : SlotClock<BlastTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => BlastTournamentController.Instance.OnTimeLeft(left);
}
