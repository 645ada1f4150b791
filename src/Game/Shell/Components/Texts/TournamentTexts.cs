using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's points in the league's tournament that runs.</summary>
public sealed class LeagueUserScore : TournamentScore
{
    protected override ISlotTournament? Tournament => LeagueTournaments.Current;
}

/// <summary>Shows the time that is left of the tournament for blasts.</summary>
public sealed class BlastTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => BlastTournamentClock.Instance;
}

/// <summary>Shows the time that is left of the tournament for stars.</summary>
public sealed class StarTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => StarTournamentClock.Instance;
}
