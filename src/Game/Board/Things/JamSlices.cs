using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Plates of jam slices: each colour has to hit them once.</summary>
public sealed class JamSlices : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Stays | Shields | HitAcrossStick
        | BlocksIceBags | BlocksCandyBags | KeepsWebsOff | KeepsFrogsOff | StopsWalkers)
    {
        Hit = AtOnce((board, hit) => board.JamSlices.case59(hit.Cell, hit.Candy, false, NoColour)),
        HitBeside = AtOnce((board, hit) => board.JamSlices.case59(hit.Cell, hit.Candy, true, hit.MatchColour)),
        ReactsTo = (hit, _) => hit.BySwipe,
        Orders =
        [
            new(OrderId.JamSlice, "ObjJamSlice", board => ref board.JamSlices.JamSliceCounter, board => ref board.JamSlices.JamSliceTxt)
            {
                RocketsSeek = ObjectKind.JamSlice,
                Placed = level => level.Sum("JamSliceCount"),
            },
        ],
    };

    /// <summary>On the board, and those of them that are empty.</summary>
    public readonly List<JamSliceManager> JamSliceObjList = [];

    private readonly List<JamSliceManager> completedJamSlice = [];

    /// <summary>They have taken their hit.</summary>
    [PerStep]
    private readonly List<JamSliceManager> affectedJSM = [];

    public int JamSliceCounter;
    private TextView? JamSliceTxt;

    private int jamSliceCounter;

    /// <param name="colors">The jam of each slot, from the first.</param>
    /// <param name="main">The cell that carries the plate.</param>
    internal void GenerateJamSlice(SceneObject Candy, int count, List<string> colors, bool main)
    {
        ShowOwnPicture(Candy, false);
        Candy.Name += ",JamSlice";
        Candy.SetKind(ObjectKind.JamSlice);
        if (!main) return;
        var look = AddPart(Candy, "GamePlay/jamSliceObject", "jamSlice", new Vector3(0, 0, -0.01f));
        if (look != null) LayJams(look.Require("plate"), count, colors);
        LoadSoundPrefeb("JamSliceSounds");
    }

    private static void LayJams(SceneObject plate, int count, List<string> colours)
    {
        var jams = plate.Require<SpritesReference>().SpriteCollection;
        for (var slot = 1; slot <= JamSliceManager.Slots; slot++)
        {
            var jam = plate.Require(Digits(slot));
            var colour = slot <= Math.Min(count, colours.Count) ? colours[slot - 1].TryParseInt(0) : 0;
            jam.SetActive(colour > 0 && colour <= jams.Count);
            if (jam.ActiveSelf) SetPicture(jam.Require("color"), jams[colour - 1]);
        }
    }

    private static SceneObject? PlateOf(JamSliceManager slice)
    {
        var carrier = slice._JamSliceBlocks[0]._Candy;
        return carrier == null ? null : carrier.Find("jamSlice/plate");
    }

    /// <summary>Takes the jam of the colour that hit; a hit without a colour takes the first that is left.</summary>
    private void case59(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, string adjecentMatchNo)
    {
        if (affectedJSM.Exists(hit => hit._JamSliceBlocks.Contains(b))) return;
        var slice = JamSliceObjList.Find(one => one._JamSliceBlocks.Contains(b));
        var slot = slice is null ? -1 : slice.FindJam(adjecentMatchNo);
        if (slice is null || slot < 0) return;

        affectedJSM.Add(slice);
        AddPoints(fromAdjecentMatch ? 500 : 600, b);
        JamSliceCounter++;
        slice._ColorStatus[slot] = false;
        StartClip(getSound("JamSliceSounds", "bread_break"));
        if (PlateOf(slice) is { } plate) TakeJam(plate, slot + 1, slice._ColorIds[slot]);
        if (slice.IsEmpty) completedJamSlice.AddOnce(slice);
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

    internal void FindReady() => NoteReady(JamSliceObjList, completedJamSlice, plate => plate.IsEmpty);

    /// <summary>Empty plates break, and what lies below them is hit.</summary>
    internal IEnumerator<Wait> Break()
    {
        if (completedJamSlice.Count == 0) yield break;
        List<BlockManager> freed = [];
        foreach (var slice in completedJamSlice.ToList()) destroyJamSlice(slice, freed);
        completedJamSlice.Clear();
        addToMatchedBlock(freed);
        yield return StartRoutine(UpdateMatchBlocks());
    }

    private void destroyJamSlice(JamSliceManager jsm, List<BlockManager> block)
    {
        JamSliceObjList.Remove(jsm);
        AddPoints(800);
        if (PlateOf(jsm) is { } plate)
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

        StartClip(getSound("JamSliceSounds", "plate_break"));
        foreach (var cell in jsm._JamSliceBlocks)
        {
            block.Add(cell);
            affectedColumns.AddOnce(cell._ColumnID);
            if (cell._Candy == null) continue;
            var candy = cell._Candy;
            candy.SetKind(ObjectKind.Candy);
            cell._Candy = null;
            StartRoutine(RecycleThisCandy(candy));
        }
    }

    internal void PlaceAll(LevelDocument document)
    {
        if (document.Has("JamSliceBlockX"))
            setupJamSliceObj(document.Ints("JamSliceBlockX"), document.Ints("JamSliceBlockY"), document.Ints("JamSliceCount"), document.Texts("JamSliceColor", ';'));
    }

    public void setupJamSliceObj(List<int> jamSliceObjX, List<int> jamSliceObjY, List<int> jamSliceCount, List<string> jamSliceColor)
    {
        if (jamSliceColor.Count < jamSliceObjX.Count) throw new LevelException("JamSliceColor", "the colours of each plate stand between semicolons");
        for (var i = 0; i < jamSliceObjX.Count; i++)
        {
            var (row, column, count) = (jamSliceObjX[i], jamSliceObjY[i], jamSliceCount[i]);
            List<BlockManager> cells = [.. CellShapes.Block(2, 2).Select(cell => LevelReader.Cell("JamSliceBlockX", row + cell.Row, column + cell.Column))];
            List<string> colours = [.. jamSliceColor[i].Split(',', StringSplitOptions.RemoveEmptyEntries).Take(count)];
            while (colours.Count < count) colours.Add(Chance.Pick(Board.ColourBag.ColorComb).ToString(CultureInfo.InvariantCulture));
            jamSliceCounter += count;
            JamSliceObjList.Add(new JamSliceManager(cells, colours));
            foreach (var cell in cells.Where(cell => cell._Candy != null)) GenerateJamSlice(cell._Candy!, count, colours, cell == cells[0]);
        }
    }
}

/// <summary>A plate of jam slices: each colour has to hit it once.</summary>
public sealed class JamSliceManager(List<BlockManager> JamSliceBlocks, List<string> colorIds)
{
    /// <summary>Most jams that a plate holds.</summary>
    public const int Slots = 5;

    public List<BlockManager> _JamSliceBlocks = JamSliceBlocks;
    public List<string> _ColorIds = colorIds;

    /// <summary>True while the slice at the same index is still there.</summary>
    public List<bool> _ColorStatus = [.. colorIds.Select(_ => true)];

    public bool IsEmpty => !_ColorStatus.Contains(true);

    /// <summary>The first slot that still holds this jam, "0" for any; -1 for none.</summary>
    public int FindJam(string colour)
    {
        for (var slot = 0; slot < _ColorIds.Count; slot++)
            if (_ColorStatus[slot] && (colour == GamePlay.NoColour || colour == _ColorIds[slot])) return slot;
        return -1;
    }
}
