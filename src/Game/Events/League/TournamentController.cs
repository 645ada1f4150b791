using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tournament for blasts.</summary>
public sealed class TournamentController : LeagueTournament<TournamentController>
{
    /// <summary>It has begun (1), has ended without a prize (2) or with one (3).</summary>
    public static event Action<int>? OnTournamentScreenStatus;

    public static TournamentController instance => Instance;

    public override LeaderBoardTournaments Kind => LeaderBoardTournaments.Blast;

    public override ISlotTimer Timer => TournamentTimerController.Instance;

    public override TournamentWindows Windows { get; } = new("TournamentStartScreen", "Tournament", "TournamentClosedScreen", "League_Winner_Rewards");

    protected override string Prefix => "";

    protected override void TellResult(bool hasWon) => Listeners.Call(OnTournamentScreenStatus, hasWon ? 3 : 2);

    public override void AskForPrize(int rank) => Cloud.GetBlastRewardsData(rank, League.CurrentLeagueType);

    /// <summary>Blasts so far in the level that is being played.</summary>
    public void onLeagueScoreUpdateInGameplay(float blasts) => TellLeagueScore((int)MathF.Ceiling(blasts));
}

/// <summary>Of the tournament for blasts.</summary>
public sealed class TournamentTimerController : SlotTimer<TournamentTimerController>
{
    protected override void OnTimeLeft(TimeSpan left) => TournamentController.Instance.OnTimeLeft(left);
}
