using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Big worms, some in cages.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> ringggWormBlocks = [], ringggWormBlocksList = [];
    public int bigWormCounter;
    public TextView? bigWormTxt;
    public List<int> completedBigWorms = [], doneBiGWorms = [];

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBigWorms()
    {
        yield break;
    }

    private void HitBigWorm(int group)
    {
        var cell = ringggWormBlocksList[group][0];
        var first = cell._Block;
        var worm = first.Find("ring");
        var moves = worm == null ? null : worm.Get<bigWormAnim>();
        if (worm != null && worm.Find("MainCage") is { } cage)
        {
            HitWormCage(worm, cage, moves);
            return;
        }

        var health = first.CountOf(Health) ?? 1;
        if (moves != null) moves.hitAnim(health - 1);
        SetHealth(first, health - 1, group, completedBigWorms);
        if (health > 1)
        {
            AddPoints(500, cell);
            return;
        }

        if (moves == null || moves.totalWormHealth <= 4) AddPoints(3000, cell);
        bigWormCounter++;
        if (worm == null) return;
        worm.DoScale(0, 0.35f).SetEase(Ease.InBack);
        StartClip("wormDeath", 0.2f);
        StartRoutine(StartParticleWithDelay("worm_death_smoke-pink", 0.2f, worm));
    }

    private void HitWormCage(SceneObject worm, SceneObject cage, bigWormAnim? moves)
    {
        var bars = cage.TagNumber();
        if (bars <= 0) return;
        cage.SetKind(bars - 1);
        if (bars > 1)
        {
            if (moves != null) StartClip(moves.Cage_Open);
            var body = cage.Find("Cage");
            if (body != null) Shake(body, 0.4f, 30);
            Trigger(cage, "Cage", "Effect");
            Trigger(cage, $"Mask/Rod_{bars}/{bars}", "Open");
            return;
        }

        if (moves != null) StartClip(moves.Cage_Break);
        worm.ShowPart("cage_worm_break", true);
        Destroy(cage);
    }

    /// <summary>Moves the rods of a big worm's cage, once its look has come in.</summary>
    public IEnumerator<Wait> SetCageOfWorm(SceneObject Obj, bool isOpen)
    {
        yield return Wait.Seconds(0.2f);
        for (var rod = 1; rod <= 3; rod++) Trigger(Obj, $"Mask/Rod_{rod}/{rod}", isOpen ? "Open" : "Close");
    }
}
