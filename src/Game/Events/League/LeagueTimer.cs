namespace Pelloria.Game;

/// <summary>Shows the time that is left of the tournament that runs, whether it counts blasts or stars.</summary>
public sealed class LeagueTimer : SlotTimer
{
    protected override ISlotClock? EndClock => LeagueTournaments.Current?.EndClock;
}
