using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The small "+N" on objects that count for more than one. Nothing in the game raises N yet.</summary>
public partial class GamePlay
{
    private const string BadgeText = "candyCount", NoCount = "+0";

    public void resetCandyCount(SceneObject? candy)
    {
        if (candy == null || candy.Find(BadgeText) == null) return;
        disableBadge(candy);
    }

    public void disableBadge(SceneObject? Candy)
    {
        if (Candy == null) return;
        SetShown(Candy, "badge", false);
        if (Candy.TextOf(BadgeText) is not { } count) return;
        count.Text = NoCount;
        count.Object.SetActive(false);
    }

    /// <returns>The text of the count, if the object has one.</returns>
    public SceneObject? enableBadge(BlockManager block)
    {
        if (block._Candy == null) return null;
        SetShown(block._Candy, "badge", true);
        SetShown(block._Candy, BadgeText, true);
        return block._Candy.Find(BadgeText);
    }

    /// <summary>Ends a combination of specials: no badge is left, and no plain candy stays hidden.</summary>
    public void resetCountEntireBoard()
    {
        foreach (var cell in _BlockList.SelectMany(row => row))
        {
            if (!cell.IsPlayable || cell._Candy == null) continue;
            var candy = cell._Candy;
            var kind = candy.Kind();
            if (kind is not (ObjectKind.Candy or ObjectKind.WaterDrop or ObjectKind.Pretzel or ObjectKind.Ghost)) continue;
            resetCandyCount(candy);
            // Pretzels and ghosts show themselves by their children.
            if (kind is ObjectKind.Candy or ObjectKind.WaterDrop && candy.Get<Visual>() is { } picture) picture.Enabled = true;
        }
    }

    public IEnumerator<Wait> updateCandyCount(BlockManager block, int value, string operation, List<BlockManager> currentList)
    {
        yield return Wait.Frame;
    }

    public void AddCountInAdjacents(List<BlockManager> MatchedBlocks, bool isFromPower, bool isFromSwiped)
    {
    }

    public void AnimateMatchedCount(Vector3 pos, string colorId, int count)
    {
    }
}
