namespace Pelloria.Game;

/// <summary>The parts of the board. Each is a class with a state of its own.</summary>
public partial class GamePlay
{
    /// <summary>The cells of a board, and what can be asked of them. It knows no rule and changes nothing.</summary>
    public Grid Grid => field ??= Create<Grid>();

    /// <summary>Finds what matches with one cell, the anchor.</summary>
    public MatchFinder MatchFinder => field ??= Create<MatchFinder>();
}
