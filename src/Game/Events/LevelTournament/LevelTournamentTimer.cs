namespace Pelloria.Game;

/// <summary>A text that shows how long the tournament over five or ten levels still runs.</summary>
public sealed class LevelTournamentTimer : EventTimer
{
    protected override double SecondsLeft => LevelTournamentClock.Instance.RemainingTime;

    protected override void Listen() => LevelTournamentClock.Ticked += Show;

    protected override void StopListening() => LevelTournamentClock.Ticked -= Show;
}
