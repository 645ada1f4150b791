using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Fruit in ice under a stone of one layer.</summary>
public sealed class FrozenFruits : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.FrozenFruit, "Obj_Frozenfruit", board => ref board.FrozenFruits.FrozenFruitCount, board => ref board.FrozenFruits.frozenFruitText)
            {
                RocketsSeekCells = code => code == CellCode.LastStone,
                Placed = level => level.CountCells(code => code == CellCode.FrozenFruit),
            },
        ],
    };

    public int FrozenFruitCount;
    private TextView? frozenFruitText;

    internal bool AreOn(Cell cell) => cell.Tile.Find("FrozenFruit") != null;

    internal bool Thaw(Cell cell, bool fromMatch)
    {
        var fruit = cell.Tile.Find("FrozenFruit");
        if (fruit == null) return false;
        EffectAt(cell, "fruit_free");
        StartClip(GetSound("FrozenFruitSounds", "FrozenFruitBreak"));
        Destroy(fruit);
        cell.Code = CellCode.Plain;
        FrozenFruitCount++;
        AddPoints(fromMatch ? 500 : 750);
        return true;
    }

    internal static void AddFruit(Cell cell)
    {
        var fruit = CellMaker.AddObject(CellMaker.CellTemplates + "FrozenFruit", cell.Tile, "FrozenFruit", new Vector3(0, 0, -1));
        if (fruit != null) fruit.Require<SpriteView>().Sprite = Chance.Pick(fruit.Require<TemplateSprites>().Sprites);
    }
}
