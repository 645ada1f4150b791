using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps bright the sweets and tiles that a step of a lesson names, with all that belongs to these tiles.
/// </summary>
/// <param name="light">Lights what stands beside the cells, and turns everything off in the end.</param>
internal sealed class LitCells(LessonLight light)
{
    /// <summary>Depth of sweets and tiles above the darkness.</summary>
    private const float LitDepth = -2;

    /// <summary>
    /// An object that a level has on its cells, besides the sweet and the tile. It is lit together with the tile.
    /// </summary>
    /// <param name="Level">The level with the lesson.</param>
    /// <param name="LitDepth">Its depth while it is lit. Without depths, it keeps its own.</param>
    /// <param name="RestDepth">Its usual depth.</param>
    private sealed record ExtraObject(int Level, string Name, float? LitDepth = null, float? RestDepth = null);

    /// <summary>
    /// What the lessons of single levels need. Things that lie on top of others have the smaller depth. The names are
    /// those that the objects have below the tile.
    /// </summary>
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
        new(161, "IngArrow"),
        new(281, "ring", -2, -1),
        new(346, "popsicle", -2, -0.9f),
        new(346, "health", -2.1f, -2),
        new(381, "bigBomb", -2, -0.9f),
        new(421, "worms", -2, -0.001f),
        new(481, "cone", -2, -0.9f),
        new(481, "coneIce", -2.1f, -1),
        new(481, "FrozenFruit", -2, -1),
        new(541, "ring", -2, -0.95f),
        new(611, "Fish_Trempoline2(Clone)"),
        new(761, "ring", -2, -0.95f),
        new(801, "teleport"),
        new(1021, "robotSaucer"),
    ];

    /// <summary>In this level only the first tile of a step has such objects.</summary>
    private const int FirstTileOnlyLevel = 23;

    /// <summary>A sweet, a tile or another thing on a cell that lies above the darkness now.</summary>
    /// <param name="RestDepth">Its usual depth; null if it has kept it.</param>
    private sealed record LiftedPart(SceneObject Part, float? RestDepth);

    private readonly List<LiftedPart> liftedParts = [];

    public void Light(LessonStep step, Board board)
    {
        foreach (var cell in LessonCells.Find(step.BrightSweets))
            Lift(cell.Piece, LitDepth, restDepth: 0);

        var tileCells = LessonCells.Find(step.BrightTiles);
        foreach (var cell in tileCells)
        {
            if (cell.Tile == null)
                continue;
            // What covers the cell, such as jelly or stone, and the tile behind everything.
            Lift(cell.Tile.Find("root"), LitDepth, restDepth: 0);
            Lift(cell.Tile.Find(Cell.TilePicture));
        }

        foreach (var stick in board.Sticks.All)
            if (tileCells.Contains(stick.First) && tileCells.Contains(stick.Second))
                Lift(stick.Object);
        board.ConveyorLamps.Beside(tileCells).ForEach(light.LightPanel);
        LightExtraObjects(tileCells);
    }

    private void LightExtraObjects(List<Cell> tileCells)
    {
        var level = UserProfile.CurrentLevel;
        var cells = level == FirstTileOnlyLevel ? tileCells.Take(1) : tileCells;
        foreach (var cell in cells)
            foreach (var extra in ExtraObjects)
                if (extra.Level == level && cell.Tile != null)
                    Lift(cell.Tile.Find(extra.Name), extra.LitDepth, extra.RestDepth);
    }

    /// <summary>
    /// Gives everything on the cells its usual depth back, for the sweets may move now. It stays bright until the light
    /// is turned off.
    /// </summary>
    public void Lower()
    {
        foreach (var (part, restDepth) in liftedParts)
        {
            if (part == null)
                continue;
            foreach (var bright in part.SelfAndBelow())
                light.NoteBright(bright, SceneLayers.Board);
            SetDepth(part, restDepth);
        }

        liftedParts.Clear();
    }

    /// <summary>Lifts a part above the darkness. Without depths, it keeps its own.</summary>
    private void Lift(SceneObject? part, float? litDepth = null, float? restDepth = null)
    {
        if (part == null)
            return;
        liftedParts.Add(new LiftedPart(part, restDepth));
        part.SetLayer(SceneLayers.Lifted, withChildren: true);
        SetDepth(part, litDepth);
    }

    private static void SetDepth(SceneObject part, float? depth)
    {
        if (depth is { } z)
            part.LocalPosition = part.LocalPosition with { Z = z };
    }
}
