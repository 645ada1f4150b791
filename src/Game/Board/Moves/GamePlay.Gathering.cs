using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Matched objects fly into the cell where something is made of them. The grid does not change: callers clear the cells
/// afterwards, and the flight stands in for the effects of their destruction.
/// </summary>
public partial class GamePlay
{
    [PerStep]
    public List<BlockManager> collectedToOneBlocks = [];

    public void CollectCandiesToOneBlock(List<BlockManager> MatchedBlocks, BlockManager block)
    {
        if (HoldsKind(block, ObjectKind.Ghost)) GhostSweets.ShowTrail(block._Candy!);
        StartClip(GamePlaySounds.instance.match3Highlight, limit: true);
        foreach (var cell in MatchedBlocks)
        {
            collectedToOneBlocks.Add(cell);
            if (cell._Candy == null || cell == block) continue;
            switch (cell._Candy.Kind())
            {
                case ObjectKind.Candy:
                    SendCopy(cell, block);
                    cell._Candy.Require<SpriteView>().Enabled = false;
                    break;
                case ObjectKind.Flower or ObjectKind.CookieDoll:
                    SendCopy(cell, block);
                    break;
                case ObjectKind.Ghost:
                    GhostSweets.Send(cell, block);
                    break;
            }
        }
    }

    /// <summary>Two colour bombs meet in the middle of the board.</summary>
    public IEnumerator<Wait> callMatch5Togather(BlockManager b)
    {
        StartClip(GamePlaySounds.instance.fivePlusFive);
        var (first, last) = (Grid._BlockList[0][0]._Block.Position, Grid._BlockList[^1][^1]._Block.Position);
        var middle = ((first + last) / 2) with { Z = 0 };
        var light = ParticleSpawner.ParticlePool.Spawn("5-matchobject", position: b._Block.Position - Vector3.UnitZ);
        if (light != null) light.DoMove(middle, 0.4f).SetEase(Ease.OutSine);
        yield return Wait.Seconds(0.95f);
        ParticleSpawner.ParticlePool.Spawn("rainbow+rainbow",
            position: (light != null ? light.Position : middle) - Vector3.UnitZ);
    }

    private static void SendCopy(BlockManager from, BlockManager to)
    {
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: from._Block.Position - new Vector3(0, 0, 0.1f));
        if (copy == null) return;
        var picture = copy.Require<sp2dSprite>();
        picture.Sprite = from._Candy!.Require<sp2dSprite>().Sprite;
        picture.Color = Color.White;
        Gather(copy, to, ParticleSpawner.ParticlePool);
    }

    /// <summary>
    /// Flies a copy to its cell. There the new special shows itself while the copies still slow down, so they shrink away before it.
    /// </summary>
    internal static void Gather(SceneObject copy, BlockManager to, EffectPool pool)
    {
        copy.LocalScale = Vector3.One;
        copy.DoScale(0, 0.1f).SetDelay(0.2f).SetEase(Ease.Linear);
        Fly(copy, to._Block.Position, 0.5f, Ease.OutExpo, pool);
    }

    internal static void Fly(SceneObject item, Vector3 to, float time, Ease ease, EffectPool pool) =>
        item.DoMove(to, time).SetEase(ease).OnComplete(() => pool.Despawn(item));
}
