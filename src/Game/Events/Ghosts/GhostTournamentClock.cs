namespace Pelloria.Game;

/// <summary>Of the tournament of ghosts.</summary>
public sealed class GhostTournamentClock : SlotClock<GhostTournamentClock>
{
    protected override void OnTimeLeft(TimeSpan left) => GhostTournamentController.Instance.OnTimeLeft(left);
}

/// <summary>Counts it down.</summary>
public sealed class GhostTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => GhostTournamentClock.Instance;
}
