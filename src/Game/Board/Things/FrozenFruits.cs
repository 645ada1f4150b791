using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Frozen fruit lies on a cell like a stone of one layer. The hit that breaks the ice sets the fruit free and counts
/// it.
/// </summary>
public sealed class FrozenFruits : BoardThing
{
    /// <summary>For a fruit that a match has set free, or anything else.</summary>
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForMatch = 500,
        PointsForBlast = 750;

    private readonly OrderTally collectedFrozenFruits = new();

    /// <summary>The fruit in its ice, below the tile of its cell.</summary>
    private const string FigureName = "FrozenFruit";

    internal bool AnyOn(Cell cell) => cell.Tile.Find(FigureName) != null;

    /// <returns>False if there is none on the cell.</returns>
    internal bool Thaw(Cell cell, bool fromMatch)
    {
        var fruit = cell.Tile.Find(FigureName);
        if (fruit == null)
            return false;
        SpawnEffectInFront(cell, "fruit_free");
        PlaySound(GetSound("FrozenFruitSounds", "FrozenFruitBreak"));
        Destroy(fruit);
        cell.Code = CellCode.Plain;
        collectedFrozenFruits.Count++;
        AddPoints(fromMatch ? PointsForMatch : PointsForBlast);
        return true;
    }

    internal static void AddFruit(Cell cell)
    {
        var fruit = AddPart(cell.Tile, "Prefabs/GamePlay/" + FigureName, FigureName, new Vector3(0, 0, -1));
        if (fruit != null)
            fruit.Require<SpriteView>().Sprite = Chance.Pick(fruit.Require<TemplateSprites>().Sprites);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.FrozenFruit, "Obj_Frozenfruit", board => board.FrozenFruits.collectedFrozenFruits)
            {
                // Levels have a code for frozen fruit. On the board, its cells have that of a single stone.
                IsRocketTargetCode = code => code == CellCode.LastStone,
                CountPlaced = level => level.CountCells(code => code == CellCode.FrozenFruit),
            },
        ],
    };
}
