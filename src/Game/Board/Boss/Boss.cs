using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The health of the troll who stands above or beside the board in some levels. Sweets of his colours, rockets and
/// found bears take it. When none is left, the level is won. He answers with <see cref="BossSnowballs"/>.
/// </summary>
public sealed class Boss : BoardPart
{
    // ---- What the level says of him ----

    /// <summary>All levels have this object, but few have a boss.</summary>
    private bool hasBoss;

    /// <summary>
    /// How many hits beat him. A sweet of his colours brings several at once, a doughnut as many as the number on it.
    /// </summary>
    private int hitsToBeat;

    /// <summary>The colours of the sweets that hurt him.</summary>
    private List<int> bossColours = [];

    internal bool IsInLevel => hasBoss;
    public IReadOnlyList<int> Colours => bossColours;

    /// <summary>
    /// What so many hits take, in percent of his health. He has some even if the level gives him none.
    /// </summary>
    internal float PercentOf(int hits) => hits * 100f / Math.Max(hitsToBeat, 1);

    /// <summary>Called only for levels that have a boss.</summary>
    internal void Read(LevelDocument level)
    {
        hasBoss = true;
        Board.ThrowSchedule.Read(level);
        hitsToBeat = level.GetInt("bossHealthCount2");
    }

    internal void ReadColours(LevelDocument level)
    {
        // A level may have two such lists. Then only that with a 2 in its names counts.
        var ending = level.Has("ColorToDisplayForBoss2") ? "ForBoss2" : "ForBoss";
        if (level.FindElement("ColorToDisplay" + ending) is not { } wanted)
            return;

        var element = "ColorNo" + ending;
        bossColours = wanted.GetInts(element);
        if (bossColours.Exists(colour => colour is < 1 or > ColourBag.ColourCount))
            throw new LevelException(element, "names a colour that does not exist");
    }

    // ---- His health ----

    internal bool CanBeHit => IsUndecided && Board.Goals.IsOpen(Objective.BossHealth);

    /// <summary>Null without a boss, once he is beaten, and when the level's screen has gone with the bar.</summary>
    internal BossHealthBar? HealthBar
    {
        get => field is { Exists: true } ? field : null;
        private set;
    }

    /// <inheritdoc cref="HealthBar"/>
    internal int? HealthPercent => HealthBar?.Percent;

    /// <summary>As the player sees it: "12 %". Empty without a boss, and once he is beaten.</summary>
    internal string HealthText => HealthPercent is { } percent ? BossHealthBar.TextOf(percent) : "";

    /// <summary>The player sees the level open: the boss has all his health, and laughs.</summary>
    internal void Start()
    {
        if (!IsInLevel)
            return;
        FindHealthBar();
        var boss = BossFigure.Animations;
        if (boss != null)
            boss.PlayLevelStart();
    }

    private void FindHealthBar()
    {
        var panel = LevelScreen.Instance!.TopPanel;
        var frame = panel != null ? panel.Find(BossOnScreen.HealthBar) : null;
        if (frame == null)
            return;
        HealthBar = new BossHealthBar(frame);
        HealthBar.ShowFull();
    }

    /// <summary>He is beaten: his bar vanishes, and nothing that still flies at him counts any more.</summary>
    internal void Defeat()
    {
        HealthBar?.Vanish();
        HealthBar = null;
        bossColours.Clear();
    }

    /// <summary>The level is closed. Its screen stays for the next one, which may have no boss.</summary>
    internal void RemoveHealthBar() => HealthBar?.Remove();
}
