namespace Pelloria.Game;

/// <summary>The parts of the board that end a won level.</summary>
public partial class Board
{
    // ---- The win ----

    // Winning finds out that the level is won, and starts the show.

    public Winning Winning => field ??= Create<Winning>();

    // ---- The show ----

    // ClosingSequence runs the others, in this order: a banner, the specials of the board, those that remaining moves
    // become, and "You win!".

    public ClosingSequence ClosingSequence => field ??= Create<ClosingSequence>();
    public WinPraise WinPraise => field ??= Create<WinPraise>();
    public LastSpecials LastSpecials => field ??= Create<LastSpecials>();
    public RemainingMoves RemainingMoves => field ??= Create<RemainingMoves>();
    public Victory Victory => field ??= Create<Victory>();

    // ---- Skipping the show ----

    public ClosingSkip ClosingSkip => field ??= Create<ClosingSkip>();

    // ---- The show of the introductory level ----

    public IntroBurst IntroBurst => field ??= Create<IntroBurst>();
    public IntroPortal IntroPortal => field ??= Create<IntroPortal>();
}
