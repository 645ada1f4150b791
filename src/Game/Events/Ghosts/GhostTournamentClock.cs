namespace Pelloria.Game;

/// <summary>Counts down to the end of the tournament of ghosts.</summary>
public sealed class GhostTournamentClock : SlotClock<GhostTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => GhostTournamentController.Instance.OnTimeLeft(left);
}

/// <summary>A text that shows how long the tournament of ghosts still runs.</summary>
public sealed class GhostTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => GhostTournamentClock.Instance;
}
