namespace Pelloria.Tools.LevelCheck;

/// <summary>How one play of a level went.</summary>
/// <param name="Level">As it was asked for: a number, or a file.</param>
/// <param name="Seed">With the same one, the play goes the same way again.</param>
public sealed record PlayResult(string Level, int Seed)
{
    // ---- How it ended ----

    public bool Won { get; init; }

    /// <summary>
    /// How many moves a winner had left; in a level against the clock, how many seconds. 0 for a loser.
    /// </summary>
    public int MovesLeft { get; init; }

    /// <summary>How many moves, or seconds, a winner took. 0 for a loser.</summary>
    public int MovesTaken { get; init; }

    public int Stars { get; init; }

    public int Score { get; init; }

    /// <summary>What a loser had still to do, such as "jelly + order 21"; empty for a winner.</summary>
    public string Missing { get; init; } = "";

    /// <summary>How much a loser had still to do, as a share of all that the goals ask for.</summary>
    public double GoalsLeft { get; init; }

    /// <summary>The level was lost with moves left: no swap was possible any more, or a monster got away.</summary>
    public bool EndedStuck { get; init; }

    /// <summary>What went wrong in the program, which ended the play; null if nothing did.</summary>
    public string? Fault { get; init; }

    // ---- The moves ----

    /// <summary>How many were made.</summary>
    public int Moves { get; init; }

    /// <summary>
    /// How many moves the board offered, on average of all turns. With fewer than five a player has little to decide.
    /// </summary>
    public double Choice { get; init; }

    /// <summary>The share of turns that offered few moves.</summary>
    public double Narrow { get; init; }

    /// <summary>The share of moves that changed nothing that was asked for or in the way.</summary>
    public double Idle { get; init; }

    /// <summary>The longest run of idle moves.</summary>
    public int Drought { get; init; }

    public int LongestCascade { get; init; }

    // ---- The board ----

    /// <summary>The first board had no move, and was shuffled before anybody could play.</summary>
    public bool BeganStuck { get; init; }

    /// <summary>The share of cells that begin with a cover, jelly or a thing, or empty.</summary>
    public double Filled { get; init; }

    /// <summary>How many kinds of covers and things the board begins with.</summary>
    public int Kinds { get; init; }

    /// <summary>How many more cells with a free sweet there were in the end.</summary>
    public int Opened { get; init; }

    /// <summary>The share of cells that stood empty though sweets had been there, in the emptiest turn.</summary>
    public double Barren { get; init; }
}
