namespace Pelloria.Game;

/// <summary>The parts of the board that make specials, and let them go off.</summary>
public partial class Board
{
    // ---- Making them ----

    // Specials turns a piece into one. SpecialCreation is that moment, seen and heard. SpecialAppearance gives each its
    // look, with the help of ColourBombLook and SpecialLooks. LiftedSpecials keeps new ones in sight in the dark.

    public Specials Specials => field ??= Create<Specials>();
    public SpecialCreation SpecialCreation => field ??= Create<SpecialCreation>();
    public SpecialAppearance SpecialAppearance => field ??= Create<SpecialAppearance>();
    public ColourBombLook ColourBombLook => field ??= Create<ColourBombLook>();
    public SpecialLooks SpecialLooks => field ??= Create<SpecialLooks>();
    public LiftedSpecials LiftedSpecials => field ??= Create<LiftedSpecials>();

    // ---- What each does ----

    // SpecialBlasts knows it for those that are cleared, Combinations for two that were swapped. Some have a class of
    // their own.

    public SpecialBlasts SpecialBlasts => field ??= Create<SpecialBlasts>();
    public Combinations Combinations => field ??= Create<Combinations>();
    public ColourBombBlast ColourBombBlast => field ??= Create<ColourBombBlast>();
    public ColourBombTargets ColourBombTargets => field ??= Create<ColourBombTargets>();
    public ColourBombTrails ColourBombTrails => field ??= Create<ColourBombTrails>();
    public FreezeBlast FreezeBlast => field ??= Create<FreezeBlast>();

    // ---- Shapes of blasts, and what all blasts share ----

    public LineBlast LineBlast => field ??= Create<LineBlast>();
    public SquareBlast SquareBlast => field ??= Create<SquareBlast>();
    public Blasts Blasts => field ??= Create<Blasts>();
    public BlastTrail BlastTrail => field ??= Create<BlastTrail>();
    public EarlyHiddenSweets EarlyHiddenSweets => field ??= Create<EarlyHiddenSweets>();
    public BlastSounds BlastSounds => field ??= Create<BlastSounds>();
    public BlastWaves BlastWaves => field ??= Create<BlastWaves>();

    // ---- Small rockets ----

    // Rockets lets them fly, to cells that RocketTargets has chosen.

    public Rockets Rockets => field ??= Create<Rockets>();
    public RocketSquares RocketSquares => field ??= Create<RocketSquares>();
    public RocketTargets RocketTargets => field ??= Create<RocketTargets>();
    public GoalTargets GoalTargets => field ??= Create<GoalTargets>();
}
