using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks where things leave the board, and joins the teleports.</summary>
public partial class LevelReader
{
    private void MarkIngredientExits()
    {
        // The component of an earlier level would go on with arrows that are gone.
        foreach (var old in Object.Components.OfType<IngAnim>().ToArray()) Destroy(old);
        if (Board.ingExit.Count == 0) return;
        var arrows = Object.Add<IngAnim>();
        foreach (var cell in Board.ingExit)
            if (AddMark("Prefabs/Popups/Fish_Trempoline", cell, "IngArrow", new Vector3(0, -0.45f, -0.5f)) is { } arrow) arrows.ArrowList.Add(arrow);
        arrows.CallRandomAnim();
    }

    /// <summary>Written "row_column;row_column;...": an entry, its exit, and so on.</summary>
    private void ReadTeleports()
    {
        if (!document.Has("teleportBlocks")) return;
        var ends = document.Texts("teleportBlocks", ';').FindAll(end => end.Length > 0);
        // An entry without an exit.
        if (ends.Count % 2 == 1) ends.RemoveAt(ends.Count - 1);
        foreach (var end in ends)
        {
            var parts = end.Split('_');
            if (parts.Length < 2) throw new LevelFault("teleportBlocks", $"\"{end}\" is no cell");
            teleportObjectsPair.Add(Cell("teleportBlocks", LevelDocument.Int("teleportBlocks", parts[0]), LevelDocument.Int("teleportBlocks", parts[1])));
        }

        teleportSetUp();
    }

    private void MarkCandyBagExits()
    {
        if (!hasCandyBags) return;
        foreach (var cell in LowestCells())
            if (!IsTeleportEntry(cell)) AddMark("Prefabs/GamePlay/Teleport", cell, "candyBagTeleport", new Vector3(0, -0.45f, 0.11f));

        // Room for the exits below the board.
        var (rows, columns) = (Board.TotalRowCount, Board.TotalColumnCount);
        if (rows == 9 || columns == 9) SetScale(0.85f);
        else if (rows == 8 || columns == 8) SetScale(0.9f);
    }

    private void MarkDiamondExits()
    {
        foreach (var cell in Board.colorDiamondExitColumns)
            if (!IsTeleportEntry(cell)) AddMark("Prefabs/GamePlay/Fish_Trempoline2", cell, null, new Vector3(0, -0.48f, -1));
    }

    private void PlaceSaucers()
    {
        if (!hasJellyMonsters) return;
        AddSaucers("movingObjBottomExitCol", false, Board.blocksWithSaucerBottom, "Prefabs/GamePlay/rocket_animation_bottom", new Vector3(0, -0.45f, -2.5f));
        AddSaucers("movingObjTopExitCol", true, Board.blocksWithSaucerTop, "Prefabs/GamePlay/rocket_animation_top", new Vector3(0, 0.5f, -2.5f));
        Board.robotLaughProcess();
    }

    /// <summary>None where a teleport takes the monsters on: an entry below, an exit above.</summary>
    private void AddSaucers(string name, bool atTop, List<BlockManager> cells, string template, Vector3 place)
    {
        var columns = document.Texts(name, []);
        for (var column = 0; column < Board.TotalColumnCount; column++)
        {
            if (!columns.Contains(column.ToString(System.Globalization.CultureInfo.InvariantCulture))) continue;
            if (EndCell(column, atTop) is not { } cell) continue;
            if (teleportObjectsPair.IndexOf(cell) is var end and >= 0 && end % 2 == (atTop ? 1 : 0)) continue;
            cells.Add(cell);
            AddMark(template, cell, "robotSaucer", place);
        }
    }

    private static bool IsTeleportEntry(BlockManager cell) =>
        Board.teleportObjectsList.Exists(chain => chain.Where((_, place) => place % 2 == 0).Contains(cell));

    private static SceneObject? AddMark(string template, BlockManager cell, string? name, Vector3 place)
    {
        var mark = Templates.Load(template)?.Spawn(cell._Block);
        if (mark == null) return null;
        if (name is not null) mark.Name = name;
        mark.LocalPosition = place;
        return mark;
    }

    private void SetScale(float scale) => Object.LocalScale = new Vector3(scale, scale, 1);
}
