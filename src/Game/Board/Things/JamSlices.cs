using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Plates of jam slices: each colour has to hit them once.</summary>
public sealed class JamSlices : ThingOnBoard
{
    internal static ThingRules Row => new(TakenByBlasts | ClearedByTwoBombs | Stays | Shields | HitAcrossStick
        | BlocksIceBags | BlocksCandyBags | KeepsWebsOff | KeepsFrogsOff | StopsWalkers)
    {
        Hit = AtOnce((board, hit) => board.JamSlices.Hit(hit.Cell, hit.Piece, false, NoColour)),
        HitBeside = AtOnce((board, hit) => board.JamSlices.Hit(hit.Cell, hit.Piece, true, hit.MatchColour)),
        ReactsTo = (hit, _) => hit.BySwipe,
        Orders =
        [
            new(OrderId.JamSlice, "ObjJamSlice", board => ref board.JamSlices.JamSliceCount, board => ref board.JamSlices.jamSliceText)
            {
                RocketsSeek = PieceKind.JamSlice,
                Placed = level => level.Sum("JamSliceCount"),
            },
        ],
    };

    /// <summary>On the board, and those of them that are empty.</summary>
    public readonly List<JamPlate> JamPlatesOnBoard = [];

    private readonly List<JamPlate> emptyJamPlates = [];

    /// <summary>They have taken their hit.</summary>
    [PerStep]
    private readonly List<JamPlate> hitJamPlates = [];

    public int JamSliceCount;
    private TextView? jamSliceText;

    private int slicesAtStart;

    /// <param name="colours">The jam of each slot, from the first.</param>
    /// <param name="main">The cell that carries the plate.</param>
    internal void Make(SceneObject piece, int count, List<string> colours, bool main)
    {
        ShowOwnPicture(piece, false);
        piece.Name += ",JamSlice";
        piece.SetKind(PieceKind.JamSlice);
        if (!main) return;
        var look = AddPart(piece, "GamePlay/jamSliceObject", "jamSlice", new Vector3(0, 0, -0.01f));
        if (look != null) LayJams(look.Require("plate"), count, colours);
        LoadSoundSet("JamSliceSounds");
    }

    private static void LayJams(SceneObject plate, int count, List<string> colours)
    {
        var jams = plate.Require<TemplateSprites>().Sprites;
        for (var slot = 1; slot <= JamPlate.Slots; slot++)
        {
            var jam = plate.Require(Digits(slot));
            var colour = slot <= Math.Min(count, colours.Count) ? colours[slot - 1].ToIntOrDefault(0) : 0;
            jam.SetActive(colour > 0 && colour <= jams.Count);
            if (jam.ActiveSelf) SetPicture(jam.Require("color"), jams[colour - 1]);
        }
    }

    private static SceneObject? PlateOf(JamPlate jamPlate)
    {
        var carrier = jamPlate.Cells[0].Piece;
        return carrier == null ? null : carrier.Find("jamSlice/plate");
    }

    /// <summary>Takes the jam of the colour that hit; a hit without a colour takes the first that is left.</summary>
    private void Hit(Cell cell, SceneObject piece, bool fromMatch, string matchColour)
    {
        if (hitJamPlates.Exists(hit => hit.Cells.Contains(cell))) return;
        var slice = JamPlatesOnBoard.Find(one => one.Cells.Contains(cell));
        var slot = slice is null ? -1 : slice.FindJam(matchColour);
        if (slice is null || slot < 0) return;

        hitJamPlates.Add(slice);
        AddPoints(fromMatch ? 500 : 600);
        JamSliceCount++;
        slice.HasJam[slot] = false;
        StartClip(GetSound("JamSliceSounds", "bread_break"));
        if (PlateOf(slice) is { } plate) TakeJam(plate, slot + 1, slice.Colours[slot]);
        if (slice.IsEmpty) emptyJamPlates.AddOnce(slice);
    }

    private static void TakeJam(SceneObject plate, int slot, string colour)
    {
        plate.DoShakePosition(0.5f, new Vector3(-0.2f, 0, 0), 50, 90);
        var jam = plate.Find(Digits(slot));
        var splash = plate.Find("color_jam_" + colour);
        if (splash != null)
        {
            var place = (jam == null ? plate : jam).Position;
            splash.Position = place with { Z = place.Z - 1 };
            splash.SetActive(false);
            splash.SetActive(true);
        }

        if (jam != null) jam.SetActive(false);
    }

    internal void FindReady() => NoteReady(JamPlatesOnBoard, emptyJamPlates, plate => plate.IsEmpty);

    /// <summary>Empty plates break, and what lies below them is hit.</summary>
    internal IEnumerator<Wait> Break()
    {
        if (emptyJamPlates.Count == 0) yield break;
        List<Cell> freed = [];
        foreach (var slice in emptyJamPlates.ToList()) BreakPlate(slice, freed);
        emptyJamPlates.Clear();
        HitAndQueue(freed);
        yield return StartRoutine(ClearQueuedCells());
    }

    private void BreakPlate(JamPlate jamPlate, List<Cell> freed)
    {
        JamPlatesOnBoard.Remove(jamPlate);
        AddPoints(800);
        if (PlateOf(jamPlate) is { } plate)
        {
            var shards = plate.Find("pizza_plate_break");
            if (shards != null)
            {
                shards.SetParent(Object);
                shards.Position = plate.Position with { Z = plate.Position.Z - 1 };
                shards.SetActive(true);
                Destroy(shards, 2);
            }

            plate.SetActive(false);
        }

        StartClip(GetSound("JamSliceSounds", "plate_break"));
        foreach (var cell in jamPlate.Cells)
        {
            freed.Add(cell);
            NoteToFall(cell);
            if (cell.Piece == null) continue;
            var piece = cell.Piece;
            piece.SetKind(PieceKind.Sweet);
            cell.Piece = null;
            StartRoutine(RecyclePiece(piece));
        }
    }

    internal void PlaceAll(LevelDocument document)
    {
        if (document.Has("JamSliceBlockX"))
            LayJamPlates(document.Ints("JamSliceBlockX"), document.Ints("JamSliceBlockY"), document.Ints("JamSliceCount"), document.Texts("JamSliceColor", ';'));
    }

    public void LayJamPlates(List<int> rows, List<int> columns, List<int> counts, List<string> colourTexts)
    {
        if (colourTexts.Count < rows.Count) throw new LevelException("JamSliceColor", "the colours of each plate stand between semicolons");
        for (var i = 0; i < rows.Count; i++)
        {
            var (row, column, count) = (rows[i], columns[i], counts[i]);
            List<Cell> cells = [.. CellShapes.RectangleShape(2, 2).Select(cell => LevelReader.CellAt("JamSliceBlockX", row + cell.Row, column + cell.Column))];
            List<string> colours = [.. colourTexts[i].Split(',', StringSplitOptions.RemoveEmptyEntries).Take(count)];
            while (colours.Count < count) colours.Add(Chance.Pick(Board.ColourBag.Colours).ToString(CultureInfo.InvariantCulture));
            slicesAtStart += count;
            JamPlatesOnBoard.Add(new JamPlate(cells, colours));
            foreach (var cell in cells.Where(cell => cell.Piece != null)) Make(cell.Piece!, count, colours, cell == cells[0]);
        }
    }
}

/// <summary>A plate of jam slices: each colour has to hit it once.</summary>
public sealed class JamPlate(List<Cell> cells, List<string> colours)
{
    /// <summary>Most jams that a plate holds.</summary>
    public const int Slots = 5;

    public List<Cell> Cells = cells;
    public List<string> Colours = colours;

    /// <summary>True while the slice at the same index is still there.</summary>
    public List<bool> HasJam = [.. colours.Select(_ => true)];

    public bool IsEmpty => !HasJam.Contains(true);

    /// <summary>The first slot that still holds this jam, "0" for any; -1 for none.</summary>
    public int FindJam(string colour)
    {
        for (var slot = 0; slot < Colours.Count; slot++)
            if (HasJam[slot] && (colour == Board.NoColour || colour == Colours[slot])) return slot;
        return -1;
    }
}
