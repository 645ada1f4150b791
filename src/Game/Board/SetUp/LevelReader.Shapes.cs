using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Objects of several cells that are laid over sweets, groups of mines, and small things of the start.</summary>
public partial class LevelReader
{
    private const int PlainHoneycombPart = 1;
    private const int PlainHoneycombCount = 5;

    /// <summary>Honeycombs by id; the first cell is the one that carries the picture.</summary>
    internal static readonly Dictionary<int, (int Row, int Column)[]> Honeycombs = new()
    {
        [101] = [(1, 0), (0, 0), (2, 0), (2, 1)],
        [102] = [(1, 0), (0, 0), (2, 0), (2, -1)],
        [103] = [(1, 0), (0, 0), (0, 1), (2, 0)],
        [104] = [(1, 1), (0, 0), (0, 1), (2, 1)],
        [105] = [(0, 1), (0, 0), (0, 2)],
        [106] = [(1, 0), (0, 0), (2, 0)],
        [107] = [(1, 0), (0, 0), (2, 0), (3, 0), (3, 1)],
        [108] = [(1, 0), (0, 0), (2, 0), (3, 0), (3, -1)],
        [109] = [(2, 0), (0, 0), (1, 0), (3, 0), (0, 1)],
        [1010] = [(2, 0), (0, 0), (1, 0), (3, 0), (0, -1)],
        [1011] = [(0, 0), (1, 0), (1, 1)],
        [1012] = [(0, 0), (1, 0), (1, -1)],
        [1013] = [(0, 1), (0, 0), (1, 0)],
        [1014] = [(0, 0), (0, 1), (1, 1)],
        [1015] = [(0, 1), (0, 0), (0, 2), (0, 3)],
        [1016] = [(1, 0), (0, 0), (2, 0), (3, 0)],
    };

    public void setupShapedHC(List<int> shapeHCX, List<int> shapeHCY, List<int> shapeHCShapeIds, List<int> shapeHCColor, List<int> shapeHCCount)
    {
        for (var i = 0; i < shapeHCShapeIds.Count; i++)
        {
            var (row, column) = (shapeHCX[i], shapeHCY[i]);
            if (!Honeycombs.TryGetValue(shapeHCShapeIds[i], out var shape))
                throw new LevelFault("ShapedHCSizeRow", string.Create(CultureInfo.InvariantCulture, $"no honeycomb has the shape {shapeHCShapeIds[i]}"));
            List<BlockManager> cells =
                [.. shape.Select(cell => Cell("ShapedHCBlockX", row + cell.Row, column + cell.Column))];
            // 1010 to 1016 go on where 109 ends.
            if (shapeHCShapeIds[i] > 1000) shapeHCShapeIds[i] -= 900;
            Board.shapedHCList.Add(new shapedHCManager(shapeHCColor[i], shapeHCCount[i], cells));
            foreach (var cell in cells.Where(cell => cell._Candy != null))
            {
                if (cell == cells[0]) Board.GenerateShapedHC(cell._Candy!, shapeHCColor[i], true, shapeHCShapeIds[i] - 100, shapeHCCount[i]);
                else Board.GenerateShapedHC(cell._Candy!, shapeHCColor[i], false, PlainHoneycombPart, PlainHoneycombCount);
            }
        }

        Board.shapedHCList.Reverse();
    }

    public void setupJamSliceObj(List<int> jamSliceObjX, List<int> jamSliceObjY, List<int> jamSliceCount, List<string> jamSliceColor)
    {
        if (jamSliceColor.Count < jamSliceObjX.Count) throw new LevelFault("JamSliceColor", "the colours of each plate stand between semicolons");
        for (var i = 0; i < jamSliceObjX.Count; i++)
        {
            var (row, column, count) = (jamSliceObjX[i], jamSliceObjY[i], jamSliceCount[i]);
            List<BlockManager> cells = [.. GameProcess.Block(2, 2).Select(cell => Cell("JamSliceBlockX", row + cell.Row, column + cell.Column))];
            List<string> colours = [.. jamSliceColor[i].Split(',').Take(count)];
            while (colours.Count < count) colours.Add(Chance.Pick(Level.ColorComb).ToString(CultureInfo.InvariantCulture));
            jamSliceCounter += count;
            Board.JamSliceObjList.Add(new JamSliceManager(cells, colours));
            foreach (var cell in cells.Where(cell => cell._Candy != null)) Board.GenerateJamSlice(cell._Candy!, count, colours, cell == cells[0]);
        }
    }

    public void CustomBigBomb(int i, List<List<int>> rows, List<List<int>> cols) =>
        Level.Cover(GameProcess.Square(bigBombShape[i]), bigBombX[i], bigBombY[i], i, rows, cols);

    public void checkAndAdd(int row, int col, int i, List<List<int>> rows, List<List<int>> cols) => Level.checkAndAdd(row, col, i, rows, cols);

    // ---- Mines that lie side by side go off together ----

    public List<List<BlockManager>> mineListingProcess()
    {
        List<List<BlockManager>> groups = [];
        foreach (var mine in mineList)
            if (!groups.Exists(group => group.Contains(mine))) groups.Add(getListOfConnectedMineWithThis(mine));
        return groups;
    }

    public List<BlockManager> getListOfConnectedMineWithThis(BlockManager mine) => [mine, .. getConnectedMines(mine)];

    /// <summary>All mines that can be reached from this one, without it.</summary>
    public List<BlockManager> getConnectedMines(BlockManager mine)
    {
        List<BlockManager> found = [];
        addAdjecentMines(mine, found);
        found.Remove(mine);
        return found;
    }

    public void addAdjecentMines(BlockManager mine, List<BlockManager> found)
    {
        foreach (var next in mine._AdjacentBlocks)
        {
            if (!mineList.Contains(next) || found.Contains(next)) continue;
            found.Add(next);
            addAdjecentMines(next, found);
        }
    }

    // ---- Small things ----

    /// <summary>Jelly can flash to show where it is left.</summary>
    public void SetJellyHighlightAnimation(SceneObject jelly)
    {
        var highlight = Templates.Load("Gameplay/ice-highlight")?.Spawn(jelly, active: false);
        if (highlight == null) return;
        highlight.Name = "highlight";
        highlight.LocalPosition = new Vector3(0, 0, -0.01f);
        highlight.LocalScale = Vector3.One;
        jelly.GetOrAdd<highlight_jelly>();
    }

    public void instantiateStarfloat()
    {
        var stars = Templates.Load("Prefabs/starfloat")?.Spawn(GameUIController.instance.UICanvas, keepWorldPlace: true);
        if (stars == null) return;
        stars.Name = "starfloat";
        stars.LocalPosition = new Vector3(0, 0, -5);
        stars.LocalScale = Vector3.One;
    }

    /// <summary>A cell that the document names.</summary>
    private static BlockManager Cell(string place, int row, int column) => Board.CellAt(row, column)
        ?? throw new LevelFault(place, string.Create(CultureInfo.InvariantCulture, $"there is no cell {row},{column}"));
}
