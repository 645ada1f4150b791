using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the editor's level into a document, element by element in the order of the format. On the way it fills in what was
/// left open, so that the windows show what was saved.
/// </summary>
internal sealed partial class DocumentWriter(EditorLevel level, IReadOnlyList<string[]> cells, IReadOnlyList<string[]> things)
{
    private const string Template = "Xmls/Levels/LevelTemplate";
    private const int MostCellsForThreeColours = 49;
    private const int PartyPackSurprise = 41, ExtraMovesPower = 6, SmallYeti = 3;

    private readonly XElement root = XElement.Parse(Resources.Text(Template) ?? throw new LevelException(Template, "is missing"));
    private readonly Presence has = new();

    /// <summary>With fewer the board plays by itself, and never comes to rest.</summary>
    private int fewestColours;

    /// <summary>Cells of which the game takes the sweets away for a large object.</summary>
    private List<(int Row, int Column)> covered = [];

    /// <summary>Lists of chances that are not set properly. The level is saved without them.</summary>
    internal List<string> SkippedChances { get; } = [];

    /// <summary>What would not be there in the game, each with the reason. The level is saved without that, too.</summary>
    internal List<string> LeftOut { get; } = [];

    /// <summary>What the player could not see or do in the level as it was saved.</summary>
    internal List<string> Warnings { get; } = [];

    private int Rows => cells.Count;

    private int Columns => cells[0].Length;

    internal XDocument Write()
    {
        level.FillEmptied();
        foreach (var text in Lists) text(level) = text(level).Replace('/', ',');
        WriteBoard();
        WriteLimits();
        WriteLargeThings();
        WriteObjectives();
        WriteMonsters();
        WriteObjectiveValues();
        WriteThingColours();
        WriteColourStages();
        WriteOrders();
        WriteFromTop();
        WriteDoughnuts();
        WriteSpiders();
        if (has[LevelId.BigCounters]) Write(ChanceList.BigCounters);
        WriteStars();
        WriteSurprises();
        WriteCounts();
        WriteLanes();
        WriteSticks();
        FindFaults();
        Add("Author", level.Author);
        foreach (var (name, value) in level.Unshown) Add(name, value);
        return new XDocument([.. level.Comments.Select(text => new XComment(text)), root]);
    }

    // ---- Board ----

    private void WriteBoard()
    {
        var codes = cells.SelectMany(row => row).Select(code => LevelDocument.Int("BlockTag", code)).ToArray();
        TakeOutHidden();
        foreach (var row in cells) root.Element("Block")!.Add(new XElement("BlockTag", string.Join(',', row)));
        foreach (var row in things) root.Element("Candy")!.Add(new XElement("CandyTag", string.Join(',', row)));
        foreach (var id in things.SelectMany(row => row)) has.AddFromCell(id);
        Usual(ref level.ColourCount, "7");
        fewestColours = codes.Count(code => code >= CellCode.FirstCell) > MostCellsForThreeColours ? 4 : 3;
        if (level.ColourCount.ToIntOrDefault(fewestColours) < fewestColours) level.ColourCount = Text(fewestColours);
        Set("NoOfColors", level.ColourCount);
        if (level.HasJellyGoal) Add("JellyObjectiveCount", Text(codes.Sum(code => CellLook.Of(code).JellyCount)));
        if (level.HasStoneGoal) Add("StoneObjectiveCount", Text(codes.Sum(code => CellLook.Of(code).Hits)));
        if (level.HasTrayGoal) Add("FlowerObjectiveCount", Text(codes.Count(code => code == CellCode.Tray)));
    }

    /// <summary>The game makes things of the sweets that are there at the start. Elsewhere they would be missing, and still be asked for.</summary>
    private void TakeOutHidden()
    {
        covered = CellsBelow(SlotGroup.Birds, SlotGroup.Rings, SlotGroup.BigBombRings, SlotGroup.Cones, SlotGroup.Popsicles, SlotGroup.BigBombs, SlotGroup.BigWorms,
            SlotGroup.Honeycombs, SlotGroup.JamSlices);
        // Below pictures all cells are plain.
        var plain = CellsBelow(SlotGroup.HiddenObjects, SlotGroup.Bears);
        foreach (var (row, column) in CellShapes.RectangleShape(Rows, Columns))
        {
            var id = things[row][column].ToIntOrDefault(0);
            if (Form.Of(id)?.Make is null) continue;
            var isCovered = covered.Contains((row, column));
            if (!isCovered && (plain.Contains((row, column)) || CellLook.HasSweet(LevelDocument.Int("BlockTag", cells[row][column])))) continue;
            LeftOut.Add($"{EditorWords.OfThing(id)} at {row},{column} {(isCovered ? "is covered" : "has no sweet")}");
            things[row][column] = "0";
        }
    }

    /// <summary>Lists a cell once for each object that lies on it.</summary>
    private List<(int Row, int Column)> CellsBelow(params SlotGroup[] groups) =>
    [
        .. groups.Where(group => group.Used!(level)).SelectMany(group => group.Complete(level).FindAll(slot => Fits(group, slot)).SelectMany(slot => CellsOf(group, slot)))
            .Where(IsInside),
    ];

    private void WriteLimits()
    {
        Set("Mode", level.HasMoveLimit ? "Moves" : "Time");
        Add(level.HasMoveLimit ? "NoOfMoves" : "TotalTime", Usual(ref level.MovesOrTime, "25"));
    }

    private void WriteStars() =>
        Set("Star", $"{Score(ref level.Star1Score, "1000")},{Score(ref level.Star2Score, "2000")},{Score(ref level.Star3Score, "3000")}");

    /// <summary>The game shows "10,000", and so it is typed. In a document the comma would begin the next number.</summary>
    private static string Score(ref string text, string usual) => text = HoldsNumber(text) ? string.Concat(text.Where(char.IsAsciiDigit)) : usual;

    // ---- Objects of several cells ----

    private void WriteLargeThings()
    {
        if (Write(SlotGroup.Birds) is { Count: > 0 } birds)
        {
            Add("PrincessFlip", string.Join(',', birds.Select(slot => Text(level.IsBirdFlipped[slot]))));
            Add("FillPrincess", Text(level.AreBirdCellsFilled));
            Add("IsPrincessObj", Text(level.HasBirdGoal));
            Add("DoubleLayer", Text(level.IsBirdGlassDouble));
        }

        if (SlotGroup.Honeycombs.Complete(level).Count is var combs and > 0 && level.HasHoneycombs) Add("totalShapedHC", Text(combs));
        Write(SlotGroup.Honeycombs);
        if (has[LevelId.HoneyBees]) root.Add(new XElement("HoneyBee", level.HoneyBeeTexts.Where(bee => bee != "0").Select(bee => new XElement("BeeCount", bee))));
        WriteTeleports();
        Write(SlotGroup.Rings);
        if (Write(SlotGroup.BigBombRings).Count > 0) Write(ChanceList.BigBombRings);
        Write(SlotGroup.JamSlices);
        Write(SlotGroup.Popsicles);
        if (level.HasRocketSquareRules) Add("SquareMatchUpdate", $"{level.RocketsOfSquare}-{string.Join('/', level.RocketTargetChances.Take(4).Select(share => Text(share.ToIntOrDefault(0))))}");
        Write(SlotGroup.BigBombs);
        Write(SlotGroup.Cones);
        var hadWorms = level.HasBigWorms;
        var worms = Write(SlotGroup.BigWorms);
        // Those that are only switched off keep their cages.
        if (hadWorms && worms.Count == 0) level.HasCagedBigWorms = false;
        if (worms.Count > 0 && level.HasCagedBigWorms) Add("ringggIsOpen", string.Join(',', worms.Select(slot => level.IsBigWormOpen[slot] ? "1" : "0")));
        if (Write(SlotGroup.PositiveAreas).Count > 0) hasPositiveAreas = true;
        Write(SlotGroup.HiddenObjects);
        if (Write(SlotGroup.Bears) is { Count: > 0 } bears)
        {
            Add("bearsFlip", string.Join(',', bears.Select(slot => Text(level.IsBearFlipped[slot]))));
            Add("FillBears", Text(level.AreBearCellsFilled));
            Add("DoubleLayerBears", Text(level.IsBearCoverDouble));
        }

        if (level.HasWorms) Add("wormsAdded", "true");
        Write(SlotGroup.Worms);
    }

    /// <returns>The slots that were written.</returns>
    private List<int> Write(SlotGroup group)
    {
        if (group.Used is { } used && !used(level)) return [];
        var complete = group.Complete(level);
        foreach (var slot in group.Placed(level).Except(complete)) LeaveOut(group, slot, "is incomplete");
        var slots = complete.FindAll(slot => IsOnBoard(group, slot));
        if (group.Used is { } flag) flag(level) = slots.Count > 0;
        if (slots.Count == 0) return slots;
        foreach (var list in group.Lists) Add(list.Element, string.Join(list.Between, slots.Select(slot => group.Write(level, list, slot))));
        return slots;
    }

    /// <summary>After a row has gone, some objects lie outside. The editor keeps them, the game could not read them.</summary>
    private bool IsOnBoard(SlotGroup group, int slot)
    {
        if (Fits(group, slot)) return true;
        LeaveOut(group, slot, group.Cells(level, slot).Length == 0 ? "has an unknown shape" : "sticks out of the board");
        return false;
    }

    private void LeaveOut(SlotGroup group, int slot, string reason)
    {
        var (row, column) = group.Place(level, slot);
        // "PrincessBlockX" has their rows.
        LeftOut.Add($"{group.Lists[0].Element[..^1]} at {row},{column} {reason}");
    }

    private bool Fits(SlotGroup group, int slot)
    {
        var cells = CellsOf(group, slot);
        return group.IsWhole ? cells.Length > 0 && Array.TrueForAll(cells, IsInside) : Array.Exists(cells, IsInside);
    }

    private (int Row, int Column)[] CellsOf(SlotGroup group, int slot)
    {
        var (row, column) = group.Place(level, slot);
        return Array.ConvertAll(group.Cells(level, slot), cell => (row + cell.Row, column + cell.Column));
    }

    private bool IsInside((int Row, int Column) cell) => cell.Row >= 0 && cell.Row < Rows && cell.Column >= 0 && cell.Column < Columns;

    // ---- Helpers ----

    private void Add(string name, string value) => root.Add(new XElement(name, value));

    /// <summary>An element that every level has.</summary>
    private void Set(string name, string value) => root.SetElementValue(name, value);

    private void AddFilled(string name, string value)
    {
        if (value.Length > 0) Add(name, value);
    }

    private static XElement Column(string name, IEnumerable<int> rows, List<string> texts) => new(name, string.Join(',', rows.Select(row => texts[row])));

    /// <summary>The text, which becomes the usual one if it is open.</summary>
    private static string Usual(ref string text, string usual)
    {
        if (IsOpen(text)) text = usual;
        return text;
    }

    private static void Usual(List<string> texts, int i, string usual)
    {
        if (IsOpen(texts[i])) texts[i] = usual;
    }

    private static bool IsOpen(string text) => text == "0" || !HoldsNumber(text);

    private static bool HoldsNumber(string text) => text.Any(char.IsAsciiDigit) && !text.Any(char.IsLetter);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Text(bool truth) => truth ? "True" : "False";
}
