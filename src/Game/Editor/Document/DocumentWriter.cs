using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes a level as a document, element by element in the order of the format. It only reads the level, which has been
/// completed before (<see cref="LevelSave"/>). How single things are written stands with them in the folder `Things`.
/// </summary>
/// <param name="skippedChances">Gets the lists of chances that are not set properly, and are not written.</param>
internal sealed partial class DocumentWriter(EditorLevel level, SavedBoard board, List<string> skippedChances)
{
    /// <summary>A document with the elements that every level has, which gets their values here.</summary>
    private const string Template = "Xmls/Levels/LevelTemplate";

    private readonly XElement root = XElement.Parse(
        Resources.Text(Template) ?? throw new LevelException(Template, "is missing")
    );

    private readonly Presence has = new(level, board.Things);

    internal XElement Write()
    {
        WriteBoard();
        WriteLimits();
        WriteLargeThings();
        WriteObjectives();
        WriteRocketBoxes();
        WriteMonsters();
        WriteObjectiveValues();
        if (has[LevelId.IceCreamMachine] && level.HasCupColours)
            WriteCupColours();
        WriteBossColours();
        WriteColourStages();
        WriteOrders();
        WriteFromTop();
        WriteDoughnuts();
        WriteSpiders();
        if (has[LevelId.BigCounters])
            Write(ChanceList.BigCounters);
        Set("Star", $"{level.Star1Score},{level.Star2Score},{level.Star3Score}");
        WriteBugs();
        WriteGenerators();
        if (has[LevelId.Mysteries])
            WriteMysteries();
        Write(ChanceList.FirstBoss);
        WriteSecondBoss();
        WriteSurprises();
        WriteCounts();
        WriteBelts();
        WriteSticks();
        Add("Author", level.Author);
        foreach (var (name, value) in level.Unshown)
            Add(name, value);
        return root;
    }

    private void WriteBoard()
    {
        foreach (var row in board.Cells)
            root.Element("Block")!.Add(new XElement("BlockTag", string.Join(',', row)));
        foreach (var row in board.Things)
            root.Element("Candy")!.Add(new XElement("CandyTag", string.Join(',', row)));
        Set("NoOfColors", level.ColourCount);
        if (level.HasJellyGoal)
            Add("JellyObjectiveCount", Text(board.Codes.Sum(code => CellLook.Of(code).JellyCount)));
        if (level.HasStoneGoal)
            Add("StoneObjectiveCount", Text(board.Codes.Sum(code => CellLook.Of(code).Hits)));
        if (level.HasTrayGoal)
            Add("FlowerObjectiveCount", Text(board.Codes.Count(code => code == CellCode.TrayOrWeb)));
    }

    private void WriteLimits()
    {
        Set("Mode", level.HasMoveLimit ? "Moves" : "Time");
        Add(level.HasMoveLimit ? "NoOfMoves" : "TotalTime", level.MovesOrTime);
    }

    // ---- Objects of several cells ----

    private void WriteLargeThings()
    {
        WriteBirds();
        WriteHoneycombs();
        if (has[LevelId.HoneyBees])
            WriteBees();
        WriteTeleports();
        Write(LargeObjectKind.IceCakes);
        if (Write(LargeObjectKind.BigBombRings).Count > 0)
            Write(ChanceList.BigBombRings);
        Write(LargeObjectKind.JamPlates);
        Write(LargeObjectKind.Popsicles);
        WriteRocketSquares();
        Write(LargeObjectKind.BigBombs);
        Write(LargeObjectKind.Cones);
        WriteBigWorms();
        Write(LargeObjectKind.PositiveAreas);
        Write(LargeObjectKind.HiddenObjects);
        WriteBossRockets();
        if (level.HasWorms)
            Add("wormsAdded", "true");
        Write(LargeObjectKind.Worms);
    }

    /// <summary>Writes an element for each property of a kind, with an entry for each of its objects.</summary>
    /// <returns>The objects that were written.</returns>
    private List<LargeObject> Write(LargeObjectKind kind)
    {
        var things = kind.Saved(level, board);
        if (things.Count == 0)
            return things;
        foreach (var element in kind.Elements)
        {
            var entries = things.Select(thing => LargeObjectKind.Write(element, thing));
            Add(element.Name, string.Join(element.Between, entries));
        }

        return things;
    }

    // ---- What all use ----

    /// <summary>An element that every level has.</summary>
    private void Set(string name, string value) => root.SetElementValue(name, value);

    private void Add(string name, string value) => root.Add(new XElement(name, value));

    private void AddFilled(string name, string value)
    {
        if (value.Length > 0)
            Add(name, value);
    }

    private static XElement Entries(string name, IEnumerable<string> entries) => new(name, string.Join(',', entries));

    private static string Text(bool truth) => truth ? "True" : "False";

    private static string Text(int number) => TypedText.Text(number);
}
