namespace Pelloria.Game;

/// <summary>The parts of the board that are at work in every move: they find what matches, and clear it.</summary>
public partial class Board
{
    // ---- Moves ----

    // Turn knows whether the running move counts, MoveCounter counts them down, MoveCredit gives the player more.

    public Turn Turn => field ??= Create<Turn>();
    public MoveCounter MoveCounter => field ??= Create<MoveCounter>();
    public MoveCredit MoveCredit => field ??= Create<MoveCredit>();

    // ---- Matches ----

    // MatchFinder finds them around a cell, SwapMatches resolves those of a swap. MatchSpecials makes specials of the
    // larger ones, into which GatheredSweets fly.

    public MatchFinder MatchFinder => field ??= Create<MatchFinder>();
    public SwapMatches SwapMatches => field ??= Create<SwapMatches>();
    public MatchSpecials MatchSpecials => field ??= Create<MatchSpecials>();
    public GatheredSweets GatheredSweets => field ??= Create<GatheredSweets>();

    // ---- Clearing ----

    // Unsettled lists what is still to be cleared and to fall. Clearing works on that list.

    public Cascade Cascade => field ??= Create<Cascade>();
    public Unsettled Unsettled => field ??= Create<Unsettled>();
    public Clearing Clearing => field ??= Create<Clearing>();
    public StepHits StepHits => field ??= Create<StepHits>();
    public SweetBursts SweetBursts => field ??= Create<SweetBursts>();
}
