using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The boss beside the board: his health, the colours that hurt him, and his throws.</summary>
public sealed partial class Boss : PartOfBoard
{
    /// <summary>Width of the full health bar, and of one step of health.</summary>
    private float BossHealthWidth = 104, healthToReduce;

    /// <summary>Health taken and given back in this move.</summary>
    [UntilNextMove]
    private float TotalReducedMoleHealth, TotalAddedMoleHealth;

    /// <summary>The move in which the boss was stunned; 0 while it is not.</summary>
    private int stunnedMove;

    [UntilNextMove]
    private bool isBossDizzySoundPlayed, isWarmHit;

    [UntilNextMove]
    internal bool isMoleAnimDone, isMoleHitStart;

    private SceneObject? BossCharacterContainer, healthBar, healthBarRed, healthBarYellow;

    /// <summary>Bosses; above 0 the boss has a health bar.</summary>
    private int totalBoss;

    /// <summary>Steps of the boss's health.</summary>
    internal int totalBears;

    private int bossHealthCount, rocket2x2HealthValue, rocket3x3HealthValue;
    private List<int> bossAttackInterval = [], bossAttacksList = [], ColorToDisplayProbForBoss = [];
    private List<float> bossAttacksListProb = [];

    /// <summary>The colours that he asks for.</summary>
    private List<int> ColorToDisplayForBoss = [];

    public IReadOnlyList<int> Colours => ColorToDisplayForBoss;

    /// <summary>In percent, of hits that have been aimed at him in this move.</summary>
    public float DamageInMove => TotalReducedMoleHealth;

    internal bool IsInLevel => totalBoss > 0;

    internal bool IsHere => BossCharacterContainer != null && BossCharacterContainer.ActiveInTree;

    /// <summary>A worm has made him well in this move.</summary>
    internal bool IsHealed => isWarmHit;

    internal bool CanHitBoss => IsUndecided && Board.Goals.IsOpen(Objective.BossHealth);

    /// <summary>As the player sees it: "12 %". Empty without a boss.</summary>
    internal string HealthText => HealthLabel is var label && label != null ? label.Text : "";

    private TextView? HealthLabel => healthBar == null || healthBar.Parent!.Find("HealthBarText") is not { } text ? null : text.Get<TextView>();

    /// <summary>The level has a boss.</summary>
    internal void Read(LevelDocument level)
    {
        totalBoss++;
        bossAttackInterval = level.Ints("BossAttackInterval2");
        bossHealthCount = level.Int("bossHealthCount2");
        rocket2x2HealthValue = level.Int("rocket2x2Health", rocket2x2HealthValue);
        rocket3x3HealthValue = level.Int("rocket3x3Health", rocket3x3HealthValue);
    }

    internal void ReadColours(LevelDocument level)
    {
        var boss = level.Has("ColorToDisplayForBoss2") ? "ForBoss2" : "ForBoss";
        if (level.ElementOrNull("ColorToDisplay" + boss) is not { } wanted) return;
        ColorToDisplayProbForBoss = LevelReader.ByColour(wanted, "ColorNo" + boss, "ColorProb" + boss);
        ColorToDisplayForBoss = wanted.Ints("ColorNo" + boss);
        if (ColorToDisplayForBoss.Exists(colour => colour is < 1 or > ColourBag.ColourCount)) throw new LevelException("ColorNo" + boss, "names a colour that does not exist");
    }

    /// <summary>The level opens: he laughs, and his health can be read.</summary>
    internal void Prepare()
    {
        if (totalBears > 0) healthToReduce = MathF.Ceiling(BossHealthWidth / totalBears);
        if (IsInLevel) ShowBoss();
    }

    /// <param name="character">Shown only in levels with a boss.</param>
    internal void Enter(SceneObject? character) => BossCharacterContainer = character;

    /// <summary>The level has ended.</summary>
    internal void Leave()
    {
        if (healthBar != null) Destroy(healthBar.Parent);
    }

    /// <summary>The moves have run out: whoever plays on meets him rested.</summary>
    internal void Recover()
    {
        TotalReducedMoleHealth = 0;
        stunnedMove = 0;
    }

    /// <summary>His stun ends at a certain number of moves on the screen.</summary>
    internal void NoteNewMoves(int moves)
    {
        if (stunnedMove >= 1) stunnedMove += moves;
    }

    internal bool DoesBossStrike()
    {
        if (TotalAddedMoleHealth <= 0 || !isWarmHit) return false;
        Board.NoteWin();
        return IsUndecided;
    }

    internal IEnumerator<Wait> LetBossStrike()
    {
        if (healthBar != null && healthBarYellow != null && healthBar.Rect is { } bar && healthBarYellow.Rect is { } wanted)
        {
            healthBar.DoValue(bar.Size.X, wanted.Size.X, 0.5f, width => bar.SetSize(new Vector2(width, bar.Size.Y)))
                .SetEase(Ease.Linear);
            yield return Wait.Seconds(0.6f);
            LightHealthBar(false);
        }

        TotalAddedMoleHealth = 0;
        StartRoutine(selectRandomBlock());
    }

    /// <summary>Looks for cells to strike back at: bears first, then plain sweets. Every throw looks again.</summary>
    private IEnumerator<Wait> selectRandomBlock()
    {
        var free = Grid.Where(cell => !GamePlay.Holds(Board.Worms.wormsBlocks, cell)).ToList();
        validBlockList = free.FindAll(cell => cell._BlockType >= CellCode.Jelly && GamePlay.Holds(Board.HiddenObjects.bearBlocks, cell));
        if (validBlockList.Count == 0) validBlockList = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy));
        if (validBlockList.Count == 0) validBlockList = free.FindAll(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.Plain);
        ShuffleGenericList(validBlockList);
        yield return Wait.Frame;
    }

    private void ShowBoss()
    {
        bossHealthCount = Math.Max(bossHealthCount, 1);
        var panel = GamePlayUI.instance!.TopPanel;
        var boss = panel != null ? panel.Find("bossObj") : null;
        if (boss != null)
        {
            healthBar = boss.Find("HealthBar");
            healthBarRed = boss.Find("HealthBarRed");
            healthBarYellow = boss.Find("HealthBarYellow");
            ShowHealthText(BossHealthWidth);
        }

        var figure = BossAnimationController.instance;
        if (figure != null && figure.Object.ActiveInTree) figure.OnLevelStartAnimation();
    }
}
