namespace Pelloria.Game;

/// <summary>The parts of the board that help the player: powers, boosts and hints.</summary>
public partial class Board
{
    // ---- Powers of the bar ----

    // PowerTargets says which are of use now. PowerUse arms one, Aim shows where it fits, PowerStrikes lets it strike,
    // and PowerEffects is what then happens.

    public PowerUse PowerUse => field ??= Create<PowerUse>();
    public PowerTargets PowerTargets => field ??= Create<PowerTargets>();
    public Aim Aim => field ??= Create<Aim>();
    public PowerStrikes PowerStrikes => field ??= Create<PowerStrikes>();
    public PowerEffects PowerEffects => field ??= Create<PowerEffects>();

    // ---- What single powers do ----

    public Hammer Hammer => field ??= Create<Hammer>();
    public SwapPower SwapPower => field ??= Create<SwapPower>();
    public DirectStrikes DirectStrikes => field ??= Create<DirectStrikes>();
    public LessonPowerEffects LessonPowerEffects => field ??= Create<LessonPowerEffects>();

    // ---- Boosts ----

    public Boosts Boosts => field ??= Create<Boosts>();
    public BoostEffects BoostEffects => field ??= Create<BoostEffects>();

    // ---- Hints ----

    public MoveSearch MoveSearch => field ??= Create<MoveSearch>();
    public MoveHint MoveHint => field ??= Create<MoveHint>();
    public GoalPointer GoalPointer => field ??= Create<GoalPointer>();
}
