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

    /// <summary>Lets things fall into the gaps below and beside them, and brings new ones in from above.</summary>
    public Gravity Gravity => field ??= Create<Gravity>();

    /// <summary>Knows which cells are joined, and carries things through.</summary>
    public Teleports Teleports => field ??= Create<Teleports>();

    /// <summary>What the level sends in from the top, and when.</summary>
    public FromTop FromTop => field ??= Create<FromTop>();

    /// <summary>Lays the board anew when no move is left.</summary>
    public Shuffle Shuffle => field ??= Create<Shuffle>();

    /// <summary>Turns what stands on a cell into a special.</summary>
    public Specials Specials => field ??= Create<Specials>();

    /// <summary>Small rockets choose their targets, fly there and strike.</summary>
    public Rockets Rockets => field ??= Create<Rockets>();

    /// <summary>Shows what a power can strike while it waits for its cell.</summary>
    public Aim Aim => field ??= Create<Aim>();

    /// <summary>Puts on the board what was chosen or won before the level.</summary>
    public Boosts Boosts => field ??= Create<Boosts>();

    /// <summary>Has his health, the colours that hurt him, and his throws.</summary>
    public Boss Boss => field ??= Create<Boss>();

    /// <summary>What a won level does before its result is shown.</summary>
    public ClosingSequence ClosingSequence => field ??= Create<ClosingSequence>();

    /// <summary>How the introductory level ends.</summary>
    public IntroShow IntroShow => field ??= Create<IntroShow>();

    /// <summary>Points, and the stars that they bring.</summary>
    public Score Score => field ??= Create<Score>();

    /// <summary>The seconds of a level.</summary>
    public LevelClock LevelClock => field ??= Create<LevelClock>();

    /// <summary>What the level asks for, how much of it is done, and the rows that say so.</summary>
    public Goals Goals => field ??= Create<Goals>();

    /// <summary>Flies what was collected to its goal.</summary>
    public GoalFlights GoalFlights => field ??= Create<GoalFlights>();

    /// <summary>Does to the board what the player's powers do.</summary>
    public PowerEffects PowerEffects => field ??= Create<PowerEffects>();

    /// <summary>Places what the crown of those who win in a row brings.</summary>
    public Crown Crown => field ??= Create<Crown>();

    /// <summary>Counts what events want to know of this board.</summary>
    public EventCounts EventCounts => field ??= Create<EventCounts>();
}
