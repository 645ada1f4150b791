/*
 * Passes the time left to the tournament's controller, which decides what follows, and lets a text
 * show the same shared countdown.
 */
namespace Pelloria.Game;

/// <summary>Of the tournament of ghosts.</summary>
public sealed class CandyTournamentTimerController : SlotTimer<CandyTournamentTimerController>
{
    protected override void OnTimeLeft(TimeSpan left) => CandyTournamentController.Instance.OnTimeLeft(left);
}

/// <summary>Counts it down.</summary>
public sealed class CandyTournamentTimer : SlotTimerText
{
    protected override ISlotTimer Timer => CandyTournamentTimerController.Instance;
}
