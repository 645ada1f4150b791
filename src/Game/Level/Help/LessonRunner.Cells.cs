using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the cells of a lesson's step bright above the darkness, and decides which of them can be touched.
/// </summary>
public partial class LessonRunner
{
    private const float LiftedDepth = -2;

    /// <summary>
    /// Objects that some levels have on their cells, besides the sweet and the tile. They are lit together with the
    /// tile, and have one depth while they are lit, and another one at rest; null for those that keep their depth.
    /// </summary>
    private static readonly (int Level, string Child, float? Lifted, float? Down)[] ExtraObjects =
    [
        (23, "glow-for-power", -2, -0.1f),
        (23, "glow-for-power (bottom)", -2, -0.1f),
        (23, "plus_smoke (bottom)", -2, -0.1f),
        (23, "plus_smoke(top)", -2, -0.1f),
        (31, "teleport", null, null),
        (33, "FrozenFruit", -2, -1),
        (51, Cell.TilePicture, -2, 0),
        (51, Cell.Glitters, -2.1f, -0.01f),
        (61, "princess", -2.05f, -0.1f),
        (121, "ring", -2, -0.95f),
        (761, "ring", -2, -0.95f),
        (161, "IngArrow", null, null),
        (281, "ring", -2, -1),
        (346, "popsicle", -2, -0.9f),
        (346, "health", -2.1f, -2),
        (381, "bigBomb", -2, -0.9f),
        (421, "worms", -2, -0.001f),
        (481, "cone", -2, -0.9f),
        (481, "coneIce", -2.1f, -1),
        (541, "ring", -2, -0.95f),
        (611, "Fish_Trempoline2(Clone)", null, null),
        (481, "FrozenFruit", -2, -1),
        (801, "teleport", null, null),
        (1021, "robotSaucer", null, null),
    ];

    /// <summary>Levels in which only the first tile of a step has such objects.</summary>
    private static readonly int[] FirstTileOnly = [11, 23];

    /// <summary>Cells whose sweets, tiles or extra objects are lit now.</summary>
    private List<Cell> pieceCells = [],
        tileCells = [],
        extraCells = [];

    /// <summary>
    /// Finds cells by names such as "4_2,4_3". They come in the order of the board, not in that of the names.
    /// </summary>
    public static List<Cell> GetCellsByName(string cellNames)
    {
        List<Cell> found = [];
        if (cellNames.Length == 0 || Board == null)
            return found;
        var names = cellNames.Split(',');
        foreach (var cell in Board!.Grid)
            foreach (var name in names)
                if (cell.Tile != null && cell.Tile.Name == name)
                    found.Add(cell);
        return found;
    }

    public static bool IsVerticalSwap(Cell start, Cell end) => end == start.Up || end == start.Down;

    /// <summary>
    /// A step that has neither a button nor two neighbours to swap would lock the player in: the board may have changed
    /// since the lesson was written.
    /// </summary>
    private static bool CanBeDone(LessonStep step)
    {
        if (step.isSkipButton || CanUsePower(step))
            return true;
        var work = step.isHint || step.Mode == LessonMode.tap ? [] : GetCellsByName(step.WorkBlocks);
        if (work.Exists(cell => cell.Neighbours.Exists(next => work.Contains(next) && BoardInput.CanSwap(cell, next))))
            return true;
        Log.Warn($"The lesson of level {UserProfile.CurrentLevel} has a step that cannot be done; it ends");
        return false;
    }

    internal static bool CanBegin(Lesson? lesson) =>
        lesson?._HelpContent.FirstOrDefault() is { } first && CanBeDone(first);

    private void Highlight(LessonStep step)
    {
        pieceCells = GetCellsByName(step.CandyHLlist);
        tileCells = GetCellsByName(step.BlockHLlist);
        LiftPieces(pieceCells);
        LiftTiles(tileCells);
        foreach (var stick in SticksBetweenTiles())
            Lift(stick, depth: null);
        Board!.Conveyors.LampsBeside(tileCells).ForEach(Raise);
        var isFirstOnly = FirstTileOnly.Contains(UserProfile.CurrentLevel);
        extraCells = isFirstOnly ? [.. tileCells.Take(1)] : [.. tileCells];
        LiftExtraObjects();
    }

    public static void LiftPieces(List<Cell> cells)
    {
        foreach (var cell in cells)
            Lift(cell.Piece, LiftedDepth);
    }

    public static void LiftTiles(List<Cell> cells)
    {
        foreach (var cell in cells)
            foreach (var part in TileParts(cell))
                Lift(part.Object, part.HasDepth ? LiftedDepth : null);
    }

    /// <summary>
    /// Gives everything its usual depth back, for the sweets may move now. It stays bright until
    /// <see cref="LowerLit"/>.
    /// </summary>
    public void LowerCells()
    {
        foreach (var cell in pieceCells)
            PutDown(cell.Piece, 0);
        foreach (var cell in tileCells)
            foreach (var part in TileParts(cell))
                PutDown(part.Object, part.HasDepth ? 0 : null);
        foreach (var stick in SticksBetweenTiles())
            PutDown(stick, depth: null);
        LowerExtraObjects();
        pieceCells.Clear();
        tileCells.Clear();
        extraCells.Clear();
    }

    public void LiftExtraObjects() => PlaceExtraObjects(lifted: true);

    public void LowerExtraObjects() => PlaceExtraObjects(lifted: false);

    /// <summary>Only the given cells can be touched, and swapped with each other.</summary>
    public static void RestrictTouchTo(List<Cell> cells) => SetTouchable(cell => cells.Contains(cell));

    public static void AllowTouchEverywhere() => SetTouchable(static _ => true);

    private static void SetTouchable(Func<Cell, bool> wanted)
    {
        if (Board == null)
            return;
        foreach (var cell in Board!.Grid)
        {
            if (cell.Tile == null || cell.Code < CellCode.FirstCell)
                continue;
            var area = cell.Tile.Get<HitArea>();
            if (area != null)
                area.Enabled = wanted(cell);
        }
    }

    private void PlaceExtraObjects(bool lifted)
    {
        foreach (var (_, child, up, rest) in ExtraObjects.Where(row => row.Level == UserProfile.CurrentLevel))
            foreach (var cell in extraCells)
            {
                var part = cell.Tile == null ? null : cell.Tile.Find(child);
                if (lifted)
                    Lift(part, up);
                else
                    PutDown(part, rest);
            }
    }

    /// <summary>The sticks between tiles that are shown.</summary>
    private IEnumerable<SceneObject?> SticksBetweenTiles() =>
        Board == null
            ? []
            : Board
                .Sticks.All.Where(stick => tileCells.Contains(stick.First) && tileCells.Contains(stick.Second))
                .Select(stick => stick.Object);

    /// <summary>What covers the cell, and the tile behind it, which keeps its depth.</summary>
    private static (SceneObject? Object, bool HasDepth)[] TileParts(Cell cell) =>
        cell.Tile == null ? [] : [(cell.Tile.Find("root"), true), (cell.Tile.Find(Cell.TilePicture), false)];

    private static void Lift(SceneObject? part, float? depth)
    {
        if (part == null)
            return;
        part.SetLayer(SceneLayers.Lifted, withChildren: true);
        SetDepth(part, depth);
    }

    private void PutDown(SceneObject? part, float? depth)
    {
        if (part == null)
            return;
        foreach (var lit in part.SelfAndBelow())
            raised.Add((lit, SceneLayers.Board));
        SetDepth(part, depth);
    }

    /// <param name="depth">Null leaves it as it is.</param>
    private static void SetDepth(SceneObject part, float? depth)
    {
        if (depth is { } z)
            part.LocalPosition = part.LocalPosition with { Z = z };
    }
}
