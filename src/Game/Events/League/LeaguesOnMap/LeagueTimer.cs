namespace Pelloria.Game;

/// <summary>Shows how much time the leagues' tournament has left, whether it counts blasts or stars.</summary>
public sealed class LeagueTimer : SlotTimer
{
    protected override ISlotClock? EndClock => LeagueTournaments.Current?.EndClock;
}
