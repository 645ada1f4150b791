using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The boss beside the board: his health, the colours that hurt him, and his throws.</summary>
public sealed partial class Boss : PartOfBoard
{
    private const float FullBarWidth = 104;

    /// <summary>Health taken and given back in this move.</summary>
    [UntilNextMove]
    private float damageInMove, healingInMove;

    /// <summary>The move in which the boss was stunned; 0 while it is not.</summary>
    private int stunnedMove;

    [UntilNextMove]
    private bool isBossDizzySoundPlayed, isHealed;

    private SceneObject? bossCharacter, healthBar, healthBarRed, healthBarYellow;

    /// <summary>Bosses; above 0 the boss has a health bar.</summary>
    private int bossCount;

    private int bossHealthCount, smallRocketDamage, largeRocketDamage;
    private List<int> attackSchedule = [], attackModes = [], bossColourChances = [];
    private List<float> attackChances = [];

    /// <summary>The colours that he asks for.</summary>
    private List<int> bossColours = [];

    public IReadOnlyList<int> Colours => bossColours;

    /// <summary>In percent, of hits that have been aimed at him in this move.</summary>
    public float DamageInMove => damageInMove;

    internal bool IsInLevel => bossCount > 0;

    internal bool IsHere => bossCharacter != null && bossCharacter.ActiveInTree;

    /// <summary>A worm has made him well in this move.</summary>
    internal bool IsHealed => isHealed;

    internal bool CanHitBoss => IsUndecided && Board.Goals.IsOpen(Objective.BossHealth);

    /// <summary>As the player sees it: "12 %". Empty without a boss.</summary>
    internal string HealthText => HealthLabel is var label && label != null ? label.Text : "";

    private TextView? HealthLabel => healthBar == null || healthBar.Parent!.Find("HealthBarText") is not { } text ? null : text.Get<TextView>();

    /// <summary>The level has a boss.</summary>
    internal void Read(LevelDocument level)
    {
        bossCount++;
        attackSchedule = level.Ints("BossAttackInterval2");
        bossHealthCount = level.Int("bossHealthCount2");
        smallRocketDamage = level.Int("rocket2x2Health", smallRocketDamage);
        largeRocketDamage = level.Int("rocket3x3Health", largeRocketDamage);
    }

    internal void ReadColours(LevelDocument level)
    {
        var boss = level.Has("ColorToDisplayForBoss2") ? "ForBoss2" : "ForBoss";
        if (level.ElementOrNull("ColorToDisplay" + boss) is not { } wanted) return;
        bossColourChances = LevelReader.ByColour(wanted, "ColorNo" + boss, "ColorProb" + boss);
        bossColours = wanted.Ints("ColorNo" + boss);
        if (bossColours.Exists(colour => colour is < 1 or > ColourBag.ColourCount)) throw new LevelException("ColorNo" + boss, "names a colour that does not exist");
    }

    /// <summary>The level opens: he laughs, and his health can be read.</summary>
    internal void Prepare()
    {
        if (IsInLevel) ShowBoss();
    }

    /// <param name="character">Shown only in levels with a boss.</param>
    internal void Enter(SceneObject? character) => bossCharacter = character;

    /// <summary>The level has ended.</summary>
    internal void Leave()
    {
        if (healthBar != null) Destroy(healthBar.Parent);
    }

    /// <summary>The moves have run out: whoever plays on meets him rested.</summary>
    internal void Recover()
    {
        damageInMove = 0;
        stunnedMove = 0;
    }

    /// <summary>His stun ends at a certain number of moves on the screen.</summary>
    internal void NoteNewMoves(int moves)
    {
        if (stunnedMove >= 1) stunnedMove += moves;
    }

    internal bool IsHealingDue()
    {
        if (healingInMove <= 0 || !isHealed) return false;
        Board.NoteWin();
        return IsUndecided;
    }

    internal IEnumerator<Wait> EndHealing()
    {
        if (healthBar != null && healthBarYellow != null && healthBar.Rect is { } bar && healthBarYellow.Rect is { } wanted)
        {
            healthBar.DoValue(bar.Size.X, wanted.Size.X, 0.5f, width => bar.SetSize(new Vector2(width, bar.Size.Y)))
                .SetEase(Ease.Linear);
            yield return Wait.Seconds(0.6f);
            LightHealthBar(false);
        }

        healingInMove = 0;
        StartRoutine(FindNextTargets());
    }

    /// <summary>Looks for cells to strike back at: bears first, then plain sweets. Every throw looks again.</summary>
    private IEnumerator<Wait> FindNextTargets()
    {
        var free = Grid.Where(cell => !Board.Holds(Board.Worms.WormCells, cell)).ToList();
        targets = free.FindAll(cell => cell.Code >= CellCode.Jelly && Board.Holds(Board.HiddenObjects.BearCells, cell));
        if (targets.Count == 0) targets = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet));
        if (targets.Count == 0) targets = free.FindAll(cell => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain);
        ShuffleList(targets);
        yield return Wait.Frame;
    }

    private void ShowBoss()
    {
        bossHealthCount = Math.Max(bossHealthCount, 1);
        var panel = LevelScreen.Instance!.TopPanel;
        var boss = panel != null ? panel.Find("bossObj") : null;
        if (boss != null)
        {
            healthBar = boss.Find("HealthBar");
            healthBarRed = boss.Find("HealthBarRed");
            healthBarYellow = boss.Find("HealthBarYellow");
            ShowHealthText(FullBarWidth);
        }

        var figure = BossAnimations.Instance;
        if (figure != null && figure.Object.ActiveInTree) figure.PlayLevelStart();
    }
}
