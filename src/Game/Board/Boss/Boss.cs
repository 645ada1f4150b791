using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The troll who stands beside the board in some levels. Sweets of his colours, rockets and found bears take his
/// health, and without any the level is won. He answers with <see cref="BossSnowballs"/>.
/// </summary>
public sealed class Boss : PartOfBoard
{
    /// <summary>1 in a level with a boss, 0 in all others.</summary>
    private int bossCount;

    /// <summary>
    /// How much he withstands. A sweet of his colours takes two of these, a doughnut one for each that its badge
    /// counts.
    /// </summary>
    private int bossHealthCount;

    /// <summary>The colours of the sweets that hurt him.</summary>
    private List<int> bossColours = [];

    /// <summary>His figure on the level's screen, which all levels have: it is hidden where there is no boss.</summary>
    private SceneObject? character;

    /// <summary>None in a level without a boss, and once he is beaten.</summary>
    private BossHealthBar? healthBar;

    internal bool IsInLevel => bossCount > 0;

    internal bool IsSeen => character != null && character.ActiveInTree;

    internal bool CanBeHit => IsUndecided && Board.Goals.IsOpen(Objective.BossHealth);

    public IReadOnlyList<int> Colours => bossColours;

    /// <summary>What so many hits take, in percent of his health.</summary>
    internal float PercentOf(int hits) => hits * 100f / Math.Max(bossHealthCount, 1);

    /// <summary>As the player sees it: "12 %". Empty without a boss.</summary>
    internal string HealthText => HealthBar?.Text ?? "";

    internal BossHealthBar? HealthBar => healthBar is { IsThere: true } ? healthBar : null;

    /// <summary>His movements and his voice; none while he is not to be seen.</summary>
    internal static BossAnimations? Figure
    {
        get
        {
            var boss = BossAnimations.Instance;
            return boss != null && boss.Object.ActiveInTree ? boss : null;
        }
    }

    /// <summary>Whatever flies at him flies there.</summary>
    internal Vector3 Face
    {
        get
        {
            var boss = BossAnimations.Instance;
            if (boss != null && boss.Object.Find("figure/head/face") is { } face)
                return face.Position;
            return character == null ? Vector3.Zero : character.Position;
        }
    }

    /// <summary>Shows particles on his face.</summary>
    internal void ShowHit(string particles, SceneObject? parent)
    {
        if (character == null)
            return;
        var hit = ParticleSpawner.ParticlePool.Spawn(particles, parent, Face with { Z = -1 });
        if (hit != null)
            hit.LocalScale = Vector3.One;
    }

    // ---- From the level ----

    /// <summary>Called only for levels that have a boss.</summary>
    internal void Read(LevelDocument level)
    {
        bossCount++;
        Board.BossSnowballs.ReadSchedule(level);
        bossHealthCount = level.Int("bossHealthCount2");
        Board.UnusedBossValues.ReadRocketDamage(level);
    }

    internal void ReadColours(LevelDocument level)
    {
        var boss = level.Has("ColorToDisplayForBoss2") ? "ForBoss2" : "ForBoss";
        if (level.ElementOrNull("ColorToDisplay" + boss) is not { } wanted)
            return;
        Board.UnusedBossValues.ReadColourChances(wanted, boss);
        bossColours = wanted.Ints("ColorNo" + boss);
        if (bossColours.Exists(colour => colour is < 1 or > ColourBag.ColourCount))
            throw new LevelException("ColorNo" + boss, "names a colour that does not exist");
    }

    // ---- The course of a level ----

    internal void Enter(SceneObject? figure) => character = figure;

    /// <summary>The level opens: his health can be read, and he laughs.</summary>
    internal void Prepare()
    {
        if (!IsInLevel)
            return;
        bossHealthCount = Math.Max(bossHealthCount, 1);
        FindHealthBar();
        var figure = Figure;
        if (figure != null)
            figure.PlayLevelStart();
    }

    private void FindHealthBar()
    {
        var panel = LevelScreen.Instance!.TopPanel;
        var frame = panel != null ? panel.Find(BossOnScreen.HealthBar) : null;
        if (frame == null)
            return;
        healthBar = new BossHealthBar(frame);
        healthBar.ShowFull();
    }

    /// <summary>He has lost all his health. Whatever hits him from now on does nothing.</summary>
    internal void LoseHealthBar()
    {
        HealthBar?.Vanish();
        healthBar = null;
    }

    /// <summary>He is beaten: sweets of his colours no longer fly at him.</summary>
    internal void ForgetColours() => bossColours.Clear();

    /// <summary>The level has ended.</summary>
    internal void Leave() => HealthBar?.Remove();
}
