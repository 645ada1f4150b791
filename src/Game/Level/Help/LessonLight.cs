using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps bright what a lesson speaks of, while the rest of the screen is dark: lifts panels, tiles and sweets above the
/// darkness, and puts them back.
/// </summary>
internal sealed class LessonLight
{
    /// <summary>Depth of sweets and tiles above the darkness.</summary>
    private const float LitDepth = -2;

    /// <summary>
    /// An object that a level has on its cells, besides the sweet and the tile. It is lit together with the tile.
    /// </summary>
    /// <param name="Lit">Its depth while it is lit. Without depths, it keeps its own.</param>
    /// <param name="Rest">Its usual depth.</param>
    private sealed record ExtraObject(int Level, string Name, float? Lit = null, float? Rest = null);

    private static readonly ExtraObject[] ExtraObjects =
    [
        new(23, "glow-for-power", -2, -0.1f),
        new(23, "glow-for-power (bottom)", -2, -0.1f),
        new(23, "plus_smoke (bottom)", -2, -0.1f),
        new(23, "plus_smoke(top)", -2, -0.1f),
        new(31, "teleport"),
        new(33, "FrozenFruit", -2, -1),
        new(51, Cell.TilePicture, -2, 0),
        new(51, Cell.Glitters, -2.1f, -0.01f),
        new(61, "princess", -2.05f, -0.1f),
        new(121, "ring", -2, -0.95f),
        new(761, "ring", -2, -0.95f),
        new(161, "IngArrow"),
        new(281, "ring", -2, -1),
        new(346, "popsicle", -2, -0.9f),
        new(346, "health", -2.1f, -2),
        new(381, "bigBomb", -2, -0.9f),
        new(421, "worms", -2, -0.001f),
        new(481, "cone", -2, -0.9f),
        new(481, "coneIce", -2.1f, -1),
        new(541, "ring", -2, -0.95f),
        new(611, "Fish_Trempoline2(Clone)"),
        new(481, "FrozenFruit", -2, -1),
        new(801, "teleport"),
        new(1021, "robotSaucer"),
    ];

    /// <summary>Levels in which only the first tile of a step has such objects.</summary>
    private static readonly int[] FirstTileOnly = [11, 23];

    /// <summary>What <see cref="TurnOff"/> puts back, and the layers to which it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> litParts = [];

    /// <summary>Cells whose sweets, tiles or extra objects are lit now.</summary>
    private List<Cell> pieceCells = [],
        tileCells = [],
        extraCells = [];

    /// <summary>Puts everything that was lit back to its layer.</summary>
    public void TurnOff()
    {
        foreach (var (part, layer) in litParts)
            if (part != null)
                part.Layer = layer;
        litParts.Clear();
    }

    // ---- Panels ----

    /// <summary>Keeps the goals of the level bright, so that the player sees what the swap is good for.</summary>
    public void LightGoals(LevelScreen screen, Board board)
    {
        var head = screen.TopPanel;
        LightPanel(screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot.Parent);
        if (board.Goals.IsOpen(Objective.Score) && head != null)
        {
            foreach (var part in (string[])["star-panel", "score", "target"])
                LightPanel(head.Find("Main-Panel/" + part));
        }

        // The time stands on the panel itself, and is only bright together with it.
        if (LevelScreen.IsTimed)
            LightPanel(head);
        if (!board.Boss.IsInLevel)
            return;
        LightPanel(screen.BossObjectiveContainer);
        LightPanel(screen.BossCharacter);
        LightPanel(head == null ? null : head.Find("bossObj"));
    }

    /// <summary>Lifts an object above the darkness, with all that belongs to it.</summary>
    public void LightPanel(SceneObject? panel)
    {
        if (panel == null)
            return;
        foreach (var part in panel.SelfAndBelow())
        {
            if (part.Layer == SceneLayers.Lifted)
                continue;
            litParts.Add((part, part.Layer));
            part.Layer = SceneLayers.Lifted;
        }
    }

    // ---- Cells ----

    /// <summary>Lifts the sweets and tiles that a step names, with all that belongs to these tiles.</summary>
    public void LightCells(LessonStep step, Board board)
    {
        pieceCells = LessonCells.Find(step.BrightSweets);
        tileCells = LessonCells.Find(step.BrightTiles);
        var hasOneExtraCell = FirstTileOnly.Contains(UserProfile.CurrentLevel);
        extraCells = hasOneExtraCell ? [.. tileCells.Take(1)] : [.. tileCells];

        foreach (var cell in pieceCells)
            Lift(cell.Piece, LitDepth);
        foreach (var cell in tileCells)
        {
            Lift(CoverOf(cell), LitDepth);
            Lift(TileOf(cell), depth: null);
        }

        foreach (var stick in SticksBetweenTiles(board))
            Lift(stick, depth: null);
        board.ConveyorSigns.LampsBeside(tileCells).ForEach(LightPanel);
        foreach (var (part, extra) in FindExtraObjects())
            Lift(part, extra.Lit);
    }

    /// <summary>
    /// Gives everything on the cells its usual depth back, for the sweets may move now. It stays bright until
    /// <see cref="TurnOff"/>.
    /// </summary>
    public void LowerCells(Board? board)
    {
        foreach (var cell in pieceCells)
            Lower(cell.Piece, depth: 0);
        foreach (var cell in tileCells)
        {
            Lower(CoverOf(cell), depth: 0);
            Lower(TileOf(cell), depth: null);
        }

        foreach (var stick in SticksBetweenTiles(board))
            Lower(stick, depth: null);
        foreach (var (part, extra) in FindExtraObjects())
            Lower(part, extra.Rest);
        pieceCells.Clear();
        tileCells.Clear();
        extraCells.Clear();
    }

    /// <param name="depth">Null leaves it as it is.</param>
    private static void Lift(SceneObject? part, float? depth)
    {
        if (part == null)
            return;
        part.SetLayer(SceneLayers.Lifted, withChildren: true);
        SetDepth(part, depth);
    }

    /// <param name="depth">Null leaves it as it is.</param>
    private void Lower(SceneObject? part, float? depth)
    {
        if (part == null)
            return;
        foreach (var lit in part.SelfAndBelow())
            litParts.Add((lit, SceneLayers.Board));
        SetDepth(part, depth);
    }

    private static void SetDepth(SceneObject part, float? depth)
    {
        if (depth is { } z)
            part.LocalPosition = part.LocalPosition with { Z = z };
    }

    /// <summary>What covers a cell, such as jelly or stone.</summary>
    private static SceneObject? CoverOf(Cell cell) => cell.Tile == null ? null : cell.Tile.Find("root");

    /// <summary>The tile behind everything on the cell.</summary>
    private static SceneObject? TileOf(Cell cell) => cell.Tile == null ? null : cell.Tile.Find(Cell.TilePicture);

    private IEnumerable<SceneObject?> SticksBetweenTiles(Board? board) =>
        board == null
            ? []
            : board
                .Sticks.All.Where(stick => tileCells.Contains(stick.First) && tileCells.Contains(stick.Second))
                .Select(stick => stick.Object);

    private IEnumerable<(SceneObject? Part, ExtraObject Extra)> FindExtraObjects()
    {
        foreach (var extra in ExtraObjects.Where(extra => extra.Level == UserProfile.CurrentLevel))
            foreach (var cell in extraCells)
                yield return (cell.Tile == null ? null : cell.Tile.Find(extra.Name), extra);
    }
}
