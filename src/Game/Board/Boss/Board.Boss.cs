namespace Pelloria.Game;

/// <summary>The parts of the board that belong to the boss, who stands above or beside it in some levels.</summary>
public partial class Board
{
    // ---- The boss and his health ----

    public Boss Boss => field ??= Create<Boss>();
    public BossFigure BossFigure => field ??= Create<BossFigure>();
    public BossDamage BossDamage => field ??= Create<BossDamage>();
    public BossStun BossStun => field ??= Create<BossStun>();
    public BossHealing BossHealing => field ??= Create<BossHealing>();
    public BossRocket BossRocket => field ??= Create<BossRocket>();

    // ---- His snowballs ----

    // BossSnowballs asks ThrowSchedule whether he throws now. SnowballThrow lets the ball fly, and FrozenLines freezes
    // what it hits.

    public BossSnowballs BossSnowballs => field ??= Create<BossSnowballs>();
    public ThrowSchedule ThrowSchedule => field ??= Create<ThrowSchedule>();
    public SnowballThrow SnowballThrow => field ??= Create<SnowballThrow>();
    public FrozenLines FrozenLines => field ??= Create<FrozenLines>();
}
