namespace Pelloria.Game;

/// <summary>The parts of the board. Each is a class with a state of its own.</summary>
public partial class GamePlay
{
    /// <summary>The cells of a board, and what can be asked of them. It knows no rule and changes nothing.</summary>
    public Grid Grid => field ??= Create<Grid>();

    /// <summary>Finds what matches with one cell, the anchor.</summary>
    public MatchFinder MatchFinder => field ??= Create<MatchFinder>();

    /// <summary>Keeps the sweets that are off the board, and brings them back.</summary>
    public SpareSweets SpareSweets => field ??= Create<SpareSweets>();

    /// <summary>Darkens the board while a special plays, or all of it but what matters.</summary>
    public Spotlight Spotlight => field ??= Create<Spotlight>();

    /// <summary>Plays the board's sounds, none too soon after itself.</summary>
    public BoardSounds BoardSounds => field ??= Create<BoardSounds>();

    /// <summary>Finds the cells that a blast takes, and shows it.</summary>
    public Blasts Blasts => field ??= Create<Blasts>();

    /// <summary>Lets a blast push what stands around it.</summary>
    public BlastWaves BlastWaves => field ??= Create<BlastWaves>();

    /// <summary>Does what two specials do when they are swapped.</summary>
    public Combinations Combinations => field ??= Create<Combinations>();

    /// <summary>Clears a match, or makes a special of it.</summary>
    public MatchResolver MatchResolver => field ??= Create<MatchResolver>();
}
