using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The troll who stands beside the board in some levels. Sweets of his colours, rockets and found bears take his
/// health, and without any the level is won. He answers with <see cref="BossSnowballs"/>.
/// </summary>
public sealed partial class Boss : PartOfBoard
{
    /// <summary>1 in a level with a boss, 0 in all others.</summary>
    private int bossCount;

    /// <summary>His figure on the level's screen, which all levels have: it is hidden where there is no boss.</summary>
    private SceneObject? bossCharacter;

    /// <summary>The colours of the sweets that hurt him.</summary>
    private List<int> bossColours = [];

    /// <summary>
    /// How much he withstands. A sweet of his colours takes two of these, a doughnut one for each that its badge
    /// counts.
    /// </summary>
    private int bossHealthCount;

    // Levels say these, too, but nothing in the game asks for them.

    private List<int> bossColourChances = [];
    private int smallRocketDamage;
    private int largeRocketDamage;

    public IReadOnlyList<int> Colours => bossColours;

    internal bool IsInLevel => bossCount > 0;

    internal bool IsHere => bossCharacter != null && bossCharacter.ActiveInTree;

    internal bool CanHitBoss => IsUndecided && Board.Goals.IsOpen(Objective.BossHealth);

    /// <summary>His movements and his voice; none while he is not to be seen.</summary>
    internal static BossAnimations? BossFigure
    {
        get
        {
            var boss = BossAnimations.Instance;
            return boss != null && boss.Object.ActiveInTree ? boss : null;
        }
    }

    // ---- From the level ----

    /// <summary>Called only for levels that have a boss.</summary>
    internal void Read(LevelDocument level)
    {
        bossCount++;
        Board.BossSnowballs.ReadSchedule(level);
        bossHealthCount = level.Int("bossHealthCount2");
        smallRocketDamage = level.Int("rocket2x2Health", smallRocketDamage);
        largeRocketDamage = level.Int("rocket3x3Health", largeRocketDamage);
    }

    internal void ReadColours(LevelDocument level)
    {
        var boss = level.Has("ColorToDisplayForBoss2") ? "ForBoss2" : "ForBoss";
        if (level.ElementOrNull("ColorToDisplay" + boss) is not { } wanted)
            return;
        bossColourChances = LevelReader.ByColour(wanted, "ColorNo" + boss, "ColorProb" + boss);
        bossColours = wanted.Ints("ColorNo" + boss);
        if (bossColours.Exists(colour => colour is < 1 or > ColourBag.ColourCount))
            throw new LevelException("ColorNo" + boss, "names a colour that does not exist");
    }

    // ---- The course of a level ----

    internal void Enter(SceneObject? character) => bossCharacter = character;

    /// <summary>The level opens: his health can be read, and he laughs.</summary>
    internal void Prepare()
    {
        if (!IsInLevel)
            return;
        bossHealthCount = Math.Max(bossHealthCount, 1);
        FindHealthBar();
        var figure = BossFigure;
        if (figure != null)
            figure.PlayLevelStart();
    }

    /// <summary>The level has ended.</summary>
    internal void Leave() => HealthBar?.Remove();
}
