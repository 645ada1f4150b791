using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The boss beside the board: his health, the colours that hurt him, and his throws.</summary>
public sealed partial class Boss : PartOfBoard
{
    /// <summary>Width of the full health bar, and of one step of health.</summary>
    internal float BossHealthWidth = 104, healthToReduce;

    /// <summary>Health taken and given back in this move.</summary>
    [UntilNextMove]
    public float TotalReducedMoleHealth, TotalAddedMoleHealth;

    /// <summary>The move in which the boss was stunned; 0 while it is not.</summary>
    internal int stunnedMove;

    [UntilNextMove]
    internal bool isBossDizzySoundPlayed, isWarmHit, isMoleAnimDone, isMoleHitStart;

    internal SceneObject? BossCharacterContainer, healthBar, healthBarRed, healthBarYellow;

    /// <summary>Bosses; above 0 the boss has a health bar.</summary>
    internal int totalBoss;

    /// <summary>Steps of the boss's health.</summary>
    internal int totalBears;

    internal int bossHealthCount, rocket2x2HealthValue, rocket3x3HealthValue;
    internal List<int> bossAttackInterval = [], bossAttacksList = [], ColorToDisplayProbForBoss = [];
    internal List<float> bossAttacksListProb = [];

    /// <summary>The colours that he asks for.</summary>
    public List<int> ColorToDisplayForBoss = [];

    internal bool DoesBossStrike()
    {
        if (TotalAddedMoleHealth <= 0 || !isWarmHit) return false;
        if (Board.Goals.AreObjectivesMet()) Board.gameComplete = true;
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
        var free = Grid._BlockList.SelectMany(row => row).Where(cell => !GamePlay.Holds(Board.Worms.wormsBlocks, cell)).ToList();
        validBlockList = free.FindAll(cell => cell._BlockType >= CellCode.Jelly && GamePlay.Holds(Board.HiddenObjects.bearBlocks, cell));
        if (validBlockList.Count == 0) validBlockList = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy));
        if (validBlockList.Count == 0) validBlockList = free.FindAll(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.Plain);
        ShuffleGenericList(validBlockList);
        yield return Wait.Frame;
    }

    internal void ShowBoss()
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
