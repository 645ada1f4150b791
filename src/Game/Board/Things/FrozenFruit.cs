/*
 * Breaks the ice around a fruit: ThawFruit removes the "FrozenFruit" child of the tile, makes the
 * cell plain, counts and scores it, and returns false with nothing changed if there is none.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fruit in ice under a stone of one layer.</summary>
public partial class GamePlay
{
    public int FrozenFruitCounter;
    public TextView? FFruitTxt;

    private bool ThawFruit(BlockManager cell, bool fromMatch)
    {
        var fruit = cell._Block.Find("FrozenFruit");
        if (fruit == null) return false;
        if (fruit.Children.Count > 0)
        {
            // The fruit moves to the parent of the ice first, since destroying the ice would take
            // its children along.
            var freed = fruit.Children[0];
            freed.SetParent(fruit.Parent);
            freed.SetActive(true);
        }

        StartClip(getSound("FrozenFruitSounds", "FrozenFruitBreak"));
        Destroy(fruit);
        cell._BlockType = CellCode.Plain;
        FrozenFruitCounter++;
        AddPoints(fromMatch ? 500 : 750, cell);
        return true;
    }

    public bool isFrozenFruit(BlockManager b) => b._Block.Find("FrozenFruit") != null;
}
