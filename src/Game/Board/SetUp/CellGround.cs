using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tiles on which a board lies, light and dark in turn. Each cell also gets a dark sheet before it, which stays
/// hidden: lessons lay one darkness over the whole screen.
/// </summary>
internal static class CellGround
{
    private const float SheetDepth = -2.5f;

    /// <summary>A tile is a little larger than its cell, so that no gap shows between two.</summary>
    private const float Scale = 1.045f;

    internal static void LayUnder(Grid grid)
    {
        var tile = Templates.Load("Prefabs/GamePlay/BgBox");
        var sheet = Templates.Load("Prefabs/GamePlay/BlackBgBlock");
        foreach (var cell in grid)
        {
            if (cell.IsHole)
                continue;
            var isDark = (cell.Row + cell.Column) % 2 == 1;
            var ground = Add(tile, cell, depth: 0, isShown: true);
            if (ground != null)
                ground.Require<BoardSprite>().SetSprite(isDark ? "bgBox2" : "bgBox1");
            Add(sheet, cell, SheetDepth, isShown: false);
        }
    }

    private static SceneObject? Add(Template? template, Cell cell, float depth, bool isShown)
    {
        var made = template?.Spawn(cell.Tile, active: isShown);
        if (made == null)
            return null;
        made.LocalPosition = new Vector3(0, 0, depth);
        made.LocalScale = new Vector3(Scale, Scale, 1);
        return made;
    }
}
