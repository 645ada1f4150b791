using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tournament for stars.</summary>
public sealed class StarTournamentController : LeagueTournament<StarTournamentController>
{
    /// <summary>Settings key: 1 once the player has been told that levels won before can bring more stars.</summary>
    internal const string HelpKey = "Show_PreviousLevel_Help";

    public enum WindowKind
    {
        Start = 0,
        Close = 1,
        Win = 2,
    }

    public static event Action<WindowKind>? OnWindowDue;

    public override LeagueTournamentType Kind => LeagueTournamentType.Star;

    public override ISlotClock EndClock => StarTournamentClock.Instance;

    public override TournamentWindows Windows { get; } = new("StarTournamentStartScreen", "StarTournament-1", "StarTournamentClosedScreen", "League_Winner_Rewards");

    protected override string Prefix => "Star";

    protected override int RankOutside => -1;

    protected override void TellResult(bool hasWon) => Listeners.Call(OnWindowDue, hasWon ? WindowKind.Win : WindowKind.Close);

    public override void AskForPrize(int rank) => Cloud.FetchStarReward(rank, Leagues.League);

    /// <summary>While it runs, the window of a level won before may tell once that it can bring more stars.</summary>
    protected override void OnBegun(bool isNew)
    {
        Settings.SetInt(HelpKey, 0);
        base.OnBegun(isNew);
    }

    protected override void OnReset()
    {
        Settings.SetInt(HelpKey, 1);
        base.OnReset();
    }

    /// <summary>Stars won in the level that is being played, in points.</summary>
    public void ShowLevelScore(int score) => TellLeagueScore(score);
}

/// <summary>Of the tournament for stars.</summary>
public sealed class StarTournamentClock : SlotClock<StarTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => StarTournamentController.Instance.OnTimeLeft(left);
}
