using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Matched objects fly into the cell where something is made of them. The grid does not change: callers clear the
/// cells afterwards, and the flight stands in for the effects of their destruction.
/// </summary>
public sealed partial class MatchResolver
{
    [PerStep]
    internal List<BlockManager> collectedToOneBlocks = [];

    internal void CollectCandiesToOneBlock(List<BlockManager> MatchedBlocks, BlockManager block)
    {
        if (HoldsKind(block, ObjectKind.Ghost)) Board.GhostSweets.ShowTrail(block._Candy!);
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

    private static void SendCopy(BlockManager from, BlockManager to)
    {
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: from._Block.Position - new Vector3(0, 0, 0.1f));
        if (copy == null) return;
        var picture = copy.Require<sp2dSprite>();
        picture.Sprite = from._Candy!.Require<sp2dSprite>().Sprite;
        picture.Color = Color.White;
        Gather(copy, to, ParticleSpawner.ParticlePool);
    }
}
