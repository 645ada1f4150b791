using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Jam plates lie on two by two cells and hold up to five jams. A match beside the plate takes the jam of its colour,
/// but only if the player's swap has made it. An empty plate breaks and frees its cells. Levels call the plates jam
/// slices.
/// </summary>
public sealed class JamSlices : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForJamByMatch = 500,
        PointsForJamByBlast = 600,
        PointsForPlate = 800;

    public readonly List<JamPlate> JamPlatesOnBoard = [];

    /// <summary>Plates that break next.</summary>
    private readonly List<JamPlate> emptyJamPlates = [];

    /// <summary>Plates that have taken their hit: a step that reaches several of their cells takes one jam.</summary>
    [PerStep]
    private readonly List<JamPlate> hitJamPlates = [];

    private readonly OrderTally takenJams = new();

    /// <param name="matchColour">The hit takes the jam of this colour. With 0, as of blasts, it takes the first one
    /// that is left.</param>
    private void Hit(Cell cell, bool fromMatch, int matchColour)
    {
        var plate = JamPlatesOnBoard.Find(one => one.Cells.Contains(cell));
        if (plate is null || hitJamPlates.Contains(plate))
            return;
        if (plate.FindJam(matchColour) is not { } slot)
            return;

        hitJamPlates.Add(plate);
        AddPoints(fromMatch ? PointsForJamByMatch : PointsForJamByBlast);
        takenJams.Count++;
        plate.RemoveJam(slot);
        PlaySound(GetSound("JamSliceSounds", "bread_break"));
        JamPlateFigure.ShowTaken(plate, slot);
        if (plate.IsEmpty)
            emptyJamPlates.AddOnce(plate);
    }

    /// <summary>In each step of the cascade: empty plates break next.</summary>
    internal void QueueReady() => ReadyThings.Add(JamPlatesOnBoard, emptyJamPlates, plate => plate.IsEmpty);

    /// <summary>Empty plates break, and what lies below them is hit.</summary>
    internal IEnumerator<Wait> Break()
    {
        if (emptyJamPlates.Count == 0)
            yield break;
        List<Cell> freed = [.. emptyJamPlates.SelectMany(plate => plate.Cells)];
        foreach (var plate in emptyJamPlates)
            BreakPlate(plate);
        emptyJamPlates.Clear();
        HitAndQueue(freed);
        yield return StartRoutine(ClearQueuedCells());
    }

    private void BreakPlate(JamPlate plate)
    {
        JamPlatesOnBoard.Remove(plate);
        AddPoints(PointsForPlate);
        JamPlateFigure.Break(plate);
        PlaySound(GetSound("JamSliceSounds", "plate_break"));
        foreach (var cell in plate.Cells)
        {
            QueueFall(cell);
            if (cell.Piece == null)
                continue;
            var piece = cell.Piece;
            piece.SetKind(PieceKind.Sweet);
            cell.Piece = null;
            StartRoutine(RecyclePiece(piece));
        }
    }

    // ---- From the level ----

    internal void PlaceAll(LevelDocument document)
    {
        if (!document.Has("JamSliceBlockX"))
            return;
        var rows = document.GetInts("JamSliceBlockX");
        var columns = document.GetInts("JamSliceBlockY");
        var counts = document.GetInts("JamSliceCount");
        LevelChecks.RequireOneEach("JamSliceBlockX", rows, columns);
        LevelChecks.RequireOneEach("JamSliceBlockX", rows, counts);
        var colours = document.GetTexts("JamSliceColor", ';');
        if (colours.Count < rows.Count)
            throw new LevelException("JamSliceColor", "the colours of each plate stand between semicolons");
        for (var i = 0; i < rows.Count; i++)
            PlaceJamPlate(rows[i], columns[i], counts[i], colours[i]);
    }

    /// <param name="row">Of its upper left cell, as <paramref name="column"/>.</param>
    /// <param name="count">How many jams it holds.</param>
    /// <param name="colours">Their colours, such as "2,3". Jams beyond these get any colour of the level.</param>
    public void PlaceJamPlate(int row, int column, int count, string colours)
    {
        var plate = new JamPlate(CellsOf(row, column), ColoursOf(colours, count));
        JamPlatesOnBoard.Add(plate);
        JamPlateFigure.Add(plate);
        foreach (var piece in plate.Cells.Select(cell => cell.Piece).OfType<SceneObject>())
        {
            piece.PreventSweetMatches("JamSlice");
            piece.SetKind(PieceKind.JamSlice);
        }

        LoadSoundSet("JamSliceSounds");
    }

    private static List<Cell> CellsOf(int row, int column) =>
        [
            .. CellShapes.TwoByTwo.Select(cell =>
                LevelChecks.CellAt("JamSliceBlockX", row + cell.Row, column + cell.Column)
            ),
        ];

    private List<int> ColoursOf(string text, int count)
    {
        var written = text.Split(',', StringSplitOptions.RemoveEmptyEntries).Take(count);
        List<int> colours = [.. written.Select(colour => colour.ToIntOrDefault(0))];
        while (colours.Count < count)
            colours.Add(Chance.Pick(Board.ColourBag.Colours));
        return colours;
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        ClearedByBlasts
        | ClearedByTwoBombs
        | NeverFalls
        | Shields
        | HitAcrossStick
        | TakesEveryHit
        | BlocksIceBags
        | BlocksCandyBags
        | BlocksWebs
        | BlocksFrogs
        | BlocksJellyMonsters;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = AtOnce((board, hit) => board.JamSlices.Hit(hit.Cell, fromMatch: false, matchColour: 0)),
        Reaction = AtOnce((board, hit) => board.JamSlices.Hit(hit.Cell, fromMatch: true, hit.MatchColour)),
        ReactsTo = (hit, _) => hit.BySwap,
        Orders =
        [
            new(OrderId.JamSlice, "ObjJamSlice", board => board.JamSlices.takenJams)
            {
                RocketTargetKind = PieceKind.JamSlice,
                CountPlaced = level => level.Sum("JamSliceCount"),
            },
        ],
    };
}
