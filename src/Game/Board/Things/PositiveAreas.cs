using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Positive areas are rectangles of glittering cells. A swap that matches just three sweets inside one makes a special,
/// and specials that go off there bring more points.
/// </summary>
public sealed class PositiveAreas : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForMatch = 450;

    /// <summary>More points for a special that goes off inside an area.</summary>
    internal const int AreaBonus = 300;

    /// <summary>The stars on a cell, a part of its frame (content/templates/GamePlay/positive_area.tpl).</summary>
    internal const string Glitter = Cell.AreaFrame + "/glitter";

    private readonly List<List<Cell>> positiveAreas = [];

    /// <summary>
    /// Specials that a match may make (<see cref="SpecialType"/>). If the level has no list, a stripe, a wrapper or a
    /// colour bomb comes.
    /// </summary>
    private List<Choice> areaSpecials = [];

    /// <summary>Brings the glitter back after <see cref="RestartGlitters"/>.</summary>
    private Routine? glitterStart;

    internal IEnumerable<Cell> Cells => positiveAreas.SelectMany(area => area);

    internal void Read(LevelDocument level)
    {
        areaSpecials = Choice.Read(level, "PosAreaPowerList", "PosAreaPowerProb");
        const string element = "posAreaX";
        if (!level.Has(element))
            return;
        var rows = level.GetInts(element);
        var columns = level.GetInts("posAreaY");
        var widths = level.GetInts("posAreaWidth");
        var heights = level.GetInts("posAreaHeight");
        foreach (var others in (List<int>[])[columns, widths, heights])
            LevelChecks.RequireOneEach(element, rows, others);
        for (var i = 0; i < rows.Count; i++)
        {
            var (row, column) = (rows[i], columns[i]);
            var shape = CellShapes.RectangleShape(heights[i], widths[i]);
            Add([.. shape.Select(cell => LevelChecks.CellAt(element, row + cell.Row, column + cell.Column))]);
        }
    }

    internal void Add(List<Cell> area) => positiveAreas.Add(area);

    internal bool Contains(Cell cell) => positiveAreas.Exists(area => area.Contains(cell));

    /// <summary>Whether each of the cells lies in some area. They need not share one.</summary>
    internal bool ContainsAll(List<Cell> cells) => positiveAreas.Count > 0 && cells.TrueForAll(Contains);

    /// <summary>The special for the player's own swap. In the lesson it is always an upright stripe.</summary>
    internal int PickSpecialOfSwap()
    {
        // Drawn in the lesson, too: otherwise all that chance brings later in the level would change.
        var drawn = PickAreaSpecial();
        return Board.LessonCourse.Lesson?.Says("help_positive_area") == true ? SpecialType.StripeUp : drawn;
    }

    internal int PickAreaSpecial() => HiddenSpecials.Pick(areaSpecials);

    /// <summary>Turns a match of three inside an area into a special.</summary>
    internal IEnumerator<Wait> MakeAreaSpecial(SweetMatch match, int special)
    {
        foreach (var cell in match.AllButAnchor.Append(match.Anchor))
            if (cell.Piece != null)
                ParticleSpawner.ParticlePool.Spawn("Positive-candy", position: cell.Piece.Position - Vector3.UnitZ);
        PlaySound(BoardClips.Instance.PositiveAreaSpecial);
        yield return StartRoutine(
            Board.MatchSpecials.Make(match, special, SpecialOrigin.SwapMatch, waitsForSweets: true)
        );
        AddPoints(PointsForMatch);
    }

    /// <summary>
    /// Shows the areas. This is called twice: as the board begins to slide in, and as its level starts, for some boards
    /// don't slide. Areas that are shown already stay as they are.
    /// </summary>
    internal void ShowAreas()
    {
        foreach (var cell in Cells)
        {
            var tile = cell.Tile.Find(Cell.TilePicture);
            if (tile != null)
                tile.Require<BoardSprite>().SetSprite("Positive-area-pattern");
            if (cell.Tile.Find(Cell.AreaFrame) == null)
                Board.AddPart(cell.Tile, "Prefabs/GamePlay/positive_area", Cell.AreaFrame, new Vector3(0, 0, -0.01f));
        }
    }

    /// <summary>The glitter begins anew: the board has another place. The frames of the areas stay.</summary>
    internal void RestartGlitters()
    {
        if (positiveAreas.Count == 0)
            return;
        ShowGlitters(isShown: false);
        // While the hand drags the window's edge, each new size puts the glitter off.
        glitterStart?.Stop();
        glitterStart = StartRoutine(EnableGlitters());
    }

    private IEnumerator<Wait> EnableGlitters()
    {
        const float timeToLayOut = 1;
        yield return Wait.Seconds(timeToLayOut);
        ShowGlitters(isShown: true);
    }

    private void ShowGlitters(bool isShown)
    {
        foreach (var cell in Cells)
            cell.Tile.ShowPart(Glitter, isShown);
    }
}
