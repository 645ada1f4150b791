using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Jam plates lie on two by two cells and hold up to five jams, each of its own colour. A match beside the plate takes
/// the jam of the match's colour. An empty plate breaks and frees its cells.
/// </summary>
public sealed class JamSlices : ThingOnBoard
{
    private const Trait Traits =
        TakenByBlasts
        | ClearedByTwoBombs
        | Stays
        | Shields
        | HitAcrossStick
        | BlocksIceBags
        | BlocksCandyBags
        | KeepsWebsOff
        | KeepsFrogsOff
        | StopsWalkers;

    internal static ThingRules Row => new(Traits)
    {
        Hit = AtOnce((board, hit) => board.JamSlices.Hit(hit.Cell, fromMatch: false, NoColour)),
        HitBeside = AtOnce((board, hit) => board.JamSlices.Hit(hit.Cell, fromMatch: true, hit.MatchColour)),
        ReactsTo = (hit, _) => hit.BySwipe,
        Orders =
        [
            new(OrderId.JamSlice, "ObjJamSlice", board => board.JamSlices.takenJams)
            {
                RocketsSeek = PieceKind.JamSlice,
                Placed = level => level.Sum("JamSliceCount"),
            },
        ],
    };

    public readonly List<JamPlate> JamPlatesOnBoard = [];

    /// <summary>Plates that break next.</summary>
    private readonly List<JamPlate> emptyJamPlates = [];

    /// <summary>Plates that have taken their hit: a step that reaches several of their cells takes one jam.</summary>
    [PerStep]
    private readonly List<JamPlate> hitJamPlates = [];

    private readonly OrderTally takenJams = new();

    /// <summary>All four cells of a plate hold a piece of this kind.</summary>
    private static void Cover(SceneObject piece)
    {
        ShowOwnPicture(piece, shown: false);
        piece.Name += ",JamSlice";
        piece.SetKind(PieceKind.JamSlice);
    }

    /// <param name="carrier">The piece on the plate's first cell, which carries the figure.</param>
    private void ShowPlate(SceneObject carrier, List<string> colours)
    {
        var look = AddPart(carrier, "GamePlay/jamSliceObject", "jamSlice", new Vector3(0, 0, -0.01f));
        if (look != null)
            LayJams(look.Require("plate"), colours);
        LoadSoundSet("JamSliceSounds");
    }

    /// <summary>The parts "1" to "5" of a plate are its jams.</summary>
    private static void LayJams(SceneObject plate, List<string> colours)
    {
        var jams = plate.Require<TemplateSprites>().Sprites;
        for (var slot = 1; slot <= JamPlate.Slots; slot++)
        {
            var jam = plate.Require(Digits(slot));
            var colour = slot <= colours.Count ? colours[slot - 1].ToIntOrDefault(0) : 0;
            jam.SetActive(colour > 0 && colour <= jams.Count);
            if (jam.ActiveSelf)
                SetPicture(jam.Require("color"), jams[colour - 1]);
        }
    }

    private static SceneObject? FigureOf(JamPlate jamPlate)
    {
        var carrier = jamPlate.Cells[0].Piece;
        return carrier == null ? null : carrier.Find("jamSlice/plate");
    }

    /// <param name="matchColour">Takes the jam of this colour. <see cref="NoColour"/>, as of blasts, takes the first
    /// that is left.</param>
    private void Hit(Cell cell, bool fromMatch, string matchColour)
    {
        if (hitJamPlates.Exists(hit => hit.Cells.Contains(cell)))
            return;
        if (JamPlatesOnBoard.Find(one => one.Cells.Contains(cell)) is not { } plate)
            return;
        var slot = plate.FindJam(matchColour);
        if (slot < 0)
            return;

        hitJamPlates.Add(plate);
        AddPoints(fromMatch ? 500 : 600);
        takenJams.Count++;
        plate.TakeJam(slot);
        StartClip(GetSound("JamSliceSounds", "bread_break"));
        if (FigureOf(plate) is { } figure)
            ShowJamTaken(figure, slot, plate.Colours[slot]);
        if (plate.IsEmpty)
            emptyJamPlates.AddOnce(plate);
    }

    private static void ShowJamTaken(SceneObject plate, int slot, string colour)
    {
        plate.DoShakePosition(0.5f, new Vector3(-0.2f, 0, 0), 50, 90);
        var jam = plate.Find(Digits(slot + 1));
        var splash = plate.Find("color_jam_" + colour);
        if (splash != null)
        {
            var place = (jam == null ? plate : jam).Position;
            splash.Position = place with { Z = place.Z - 1 };
            // Shown anew, it splashes again.
            splash.SetActive(false);
            splash.SetActive(true);
        }

        if (jam != null)
            jam.SetActive(false);
    }

    internal void FindReady() => NoteReady(JamPlatesOnBoard, emptyJamPlates, plate => plate.IsEmpty);

    /// <summary>Empty plates break, and what lies below them is hit.</summary>
    internal IEnumerator<Wait> Break()
    {
        if (emptyJamPlates.Count == 0)
            yield break;
        List<Cell> freed = [];
        foreach (var plate in emptyJamPlates.ToList())
            BreakPlate(plate, freed);
        emptyJamPlates.Clear();
        HitAndQueue(freed);
        yield return StartRoutine(ClearQueuedCells());
    }

    /// <param name="freed">Gets the cells of the plate.</param>
    private void BreakPlate(JamPlate jamPlate, List<Cell> freed)
    {
        JamPlatesOnBoard.Remove(jamPlate);
        AddPoints(800);
        if (FigureOf(jamPlate) is { } figure)
        {
            LeaveShards(figure);
            figure.SetActive(false);
        }

        StartClip(GetSound("JamSliceSounds", "plate_break"));
        foreach (var cell in jamPlate.Cells)
        {
            freed.Add(cell);
            NoteToFall(cell);
            if (cell.Piece == null)
                continue;
            var piece = cell.Piece;
            piece.SetKind(PieceKind.Sweet);
            cell.Piece = null;
            StartRoutine(RecyclePiece(piece));
        }
    }

    /// <summary>The shards of a plate are seen for a while when the plate has gone.</summary>
    private void LeaveShards(SceneObject plate)
    {
        var shards = plate.Find("pizza_plate_break");
        if (shards == null)
            return;
        shards.SetParent(Object);
        shards.Position = plate.Position - Vector3.UnitZ;
        shards.SetActive(true);
        Destroy(shards, 2);
    }

    // ---- From the level ----

    internal void PlaceAll(LevelDocument document)
    {
        if (!document.Has("JamSliceBlockX"))
            return;
        var rows = document.Ints("JamSliceBlockX");
        var columns = document.Ints("JamSliceBlockY");
        var counts = document.Ints("JamSliceCount");
        var colours = document.Texts("JamSliceColor", ';');
        if (colours.Count < rows.Count)
            throw new LevelException("JamSliceColor", "the colours of each plate stand between semicolons");
        for (var i = 0; i < rows.Count; i++)
            LayJamPlate(rows[i], columns[i], counts[i], colours[i]);
    }

    /// <param name="row">Of its upper left cell, as <paramref name="column"/>.</param>
    /// <param name="count">How many jams it holds.</param>
    /// <param name="colours">Their colours, such as "2,3". Jams beyond these get any colour of the level.</param>
    public void LayJamPlate(int row, int column, int count, string colours)
    {
        var plate = new JamPlate(CellsOf(row, column), ColoursOf(colours, count));
        JamPlatesOnBoard.Add(plate);
        foreach (var cell in plate.Cells.Where(cell => cell.Piece != null))
            Cover(cell.Piece!);
        var first = plate.Cells[0].Piece;
        if (first != null)
            ShowPlate(first, plate.Colours);
    }

    private static List<Cell> CellsOf(int row, int column) =>
        [
            .. CellShapes.TwoByTwo.Select(cell =>
                LevelReader.CellAt("JamSliceBlockX", row + cell.Row, column + cell.Column)
            ),
        ];

    private List<string> ColoursOf(string text, int count)
    {
        List<string> colours = [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries).Take(count)];
        while (colours.Count < count)
            colours.Add(Digits(Chance.Pick(Board.ColourBag.Colours)));
        return colours;
    }
}
