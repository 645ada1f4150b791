using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the board knows of its boss.</summary>
public partial class GamePlay
{
    /// <summary>Width of the full health bar, and of one step of health.</summary>
    public float BossHealthWidth = 104, healthToReduce;

    /// <summary>Health taken and given back in this move.</summary>
    [UntilNextMove]
    public float TotalReducedMoleHealth, TotalAddedMoleHealth;

    /// <summary>The move in which the boss was stunned; 0 while it is not.</summary>
    public int stunnedMove;

    [UntilNextMove]
    public bool isBossDizzySoundPlayed, isWarmHit, isMoleAnimDone, isMoleHitStart;

    public SceneObject? BossCharacterContainer, healthBar, healthBarRed, healthBarYellow;

    /// <summary>Bosses; above 0 the boss has a health bar.</summary>
    public int totalBoss;

    /// <summary>Steps of the boss's health.</summary>
    public int totalBears;

    public int bossHealthCount, rocket2x2HealthValue, rocket3x3HealthValue;
    public List<int> bossAttackInterval = [], bossAttacksList = [], ColorToDisplayProbForBoss = [];
    public List<float> bossAttacksListProb = [];

    /// <summary>The colours that he asks for.</summary>
    public List<int> ColorToDisplayForBoss = [];

    private bool DoesBossStrike()
    {
        if (TotalAddedMoleHealth <= 0 || !isWarmHit) return false;
        if (AreObjectivesMet()) gameComplete = true;
        return IsUndecided;
    }

    private IEnumerator<Wait> LetBossStrike()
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
        var free = Grid._BlockList.SelectMany(row => row).Where(cell => !Holds(Worms.wormsBlocks, cell)).ToList();
        validBlockList = free.FindAll(cell => cell._BlockType >= CellCode.Jelly && Holds(HiddenObjects.bearBlocks, cell));
        if (validBlockList.Count == 0) validBlockList = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy));
        if (validBlockList.Count == 0) validBlockList = free.FindAll(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.Plain);
        ShuffleGenericList(validBlockList);
        yield return Wait.Frame;
    }
}
