namespace Pelloria.Game;

/// <summary>The parts of the board that show and play what happens on it.</summary>
public partial class Board
{
    // ---- Pieces ----

    public PieceLook PieceLook => field ??= Create<PieceLook>();
    public PieceMotion PieceMotion => field ??= Create<PieceMotion>();
    public SeasonSweets SeasonSweets => field ??= Create<SeasonSweets>();

    // ---- Light ----

    // Dimming darkens the cells below the pieces. Spotlight hides all pieces but some.

    public Dimming Dimming => field ??= Create<Dimming>();
    public Spotlight Spotlight => field ??= Create<Spotlight>();

    // ---- Sounds and praise ----

    public BoardSounds BoardSounds => field ??= Create<BoardSounds>();
    public ThingSounds ThingSounds => field ??= Create<ThingSounds>();
    public Praise Praise => field ??= Create<Praise>();
}
