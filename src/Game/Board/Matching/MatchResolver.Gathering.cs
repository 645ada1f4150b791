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

    /// <summary>Sweets that are seen elsewhere than on their cells.</summary>
    [PerStep]
    private List<GatheredSweet> gathered = [];

    /// <param name="Sweet">It stays on its cell, unseen.</param>
    /// <param name="Copy">Runs to the other cell in its place.</param>
    private sealed record GatheredSweet(SceneObject Sweet, SceneObject Copy, BlockManager To)
    {
        internal bool IsRunning { get; set; } = true;
    }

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

    /// <summary>Gathers a match in the cell where its special arises.</summary>
    /// <param name="isAwaited">The special arises only once the others have come.</param>
    private void GatherForSpecial(BlockManager anchor, List<List<BlockManager>> groups, bool isAwaited)
    {
        var carrier = CarrierOfSpecial(anchor, groups) ?? anchor;
        List<BlockManager> match = [.. groups.SelectMany(group => group)];
        if (isAwaited) match.Add(anchor);
        CollectCandiesToOneBlock(match, carrier);
        // The sweet that was there hides the special until then.
        if ((!isAwaited || carrier != anchor) && HoldsKind(carrier, ObjectKind.Candy)) SendCopy(carrier, carrier);
    }

    /// <summary>Where a sweet is seen now. Whatever sets out in its place begins there, and its copy makes way.</summary>
    internal Vector3 TakePlaceOf(SceneObject sweet)
    {
        if (gathered.Find(one => one.Sweet == sweet) is not { } found) return sweet.Position;
        if (!found.IsRunning) return found.To._Block.Position;
        found.IsRunning = false;
        var place = found.Copy.Position;
        ParticleSpawner.ParticlePool.Despawn(found.Copy);
        return place;
    }

    private void SendCopy(BlockManager from, BlockManager to)
    {
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: from._Block.Position - new Vector3(0, 0, 0.1f));
        if (copy == null) return;
        var picture = copy.Require<sp2dSprite>();
        picture.Sprite = from._Candy!.Require<sp2dSprite>().Sprite;
        picture.Color = Color.White;
        var sent = new GatheredSweet(from._Candy!, copy, to);
        if (from != to) gathered.Add(sent);
        Gather(copy, to, ParticleSpawner.ParticlePool, () => sent.IsRunning = false);
    }
}
