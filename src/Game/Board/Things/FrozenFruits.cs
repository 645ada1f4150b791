using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Fruit in ice under a stone of one layer.</summary>
public sealed class FrozenFruits : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.FrozenFruit, "Obj_Frozenfruit", board => ref board.FrozenFruits.FrozenFruitCounter, board => ref board.FrozenFruits.FFruitTxt)
            {
                RocketsSeekCells = code => code == CellCode.LastStone,
                Placed = level => level.CountCells(code => code == CellCode.FrozenFruit),
            },
        ],
    };

    public int FrozenFruitCounter;
    private TextView? FFruitTxt;

    internal bool isFrozenFruit(BlockManager b) => b._Block.Find("FrozenFruit") != null;

    internal bool Thaw(BlockManager cell, bool fromMatch)
    {
        var fruit = cell._Block.Find("FrozenFruit");
        if (fruit == null) return false;
        EffectAt(cell, "fruit_free");
        StartClip(getSound("FrozenFruitSounds", "FrozenFruitBreak"));
        Destroy(fruit);
        cell._BlockType = CellCode.Plain;
        FrozenFruitCounter++;
        AddPoints(fromMatch ? 500 : 750, cell);
        return true;
    }

    internal static void AddFruit(BlockManager cell)
    {
        var fruit = CellMaker.AddObject(CellMaker.CellTemplates + "FrozenFruit", cell._Block, "FrozenFruit", new Vector3(0, 0, -1));
        if (fruit != null) fruit.Require<SpriteView>().Sprite = Chance.Pick(fruit.Require<SpritesReference>().SpriteCollection);
    }
}
