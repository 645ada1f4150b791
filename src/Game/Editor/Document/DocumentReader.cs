using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the editor's level, which is a new one, from a document. Only what the game needs as well must be there; the
/// rest keeps the value of a new level. What cannot be read is a <see cref="LevelException"/> that names the element.
/// </summary>
internal sealed partial class DocumentReader(EditorLevel level, XDocument source)
{
    private readonly LevelDocument document = new(source);

    /// <summary>The codes of the cells, row by row.</summary>
    internal List<string[]> Cells { get; } = [];

    /// <summary>The ids of what stands on the cells. As large as the board, though the document may say less.</summary>
    internal List<string[]> Things { get; } = [];

    internal void Load()
    {
        level.Comments.AddRange(source.DescendantNodes().OfType<XComment>().Select(comment => comment.Value));
        LoadBoard();
        LoadLimits();
        LoadObjectives();
        LoadTexts();
        LoadIceBagEntries();
        LoadMissingCounts();
        foreach (var kind in LargeObjectKind.All)
            Load(kind);
        LoadBirds();
        LoadBossRockets();
        LoadBigWorms();
        LoadRocketBoxes();
        LoadRocketSquares();
        LoadFromTop();
        LoadMonsters();
        LoadBelts();
        LoadSticks();
        foreach (var list in ChanceList.All)
            Load(list);
        LoadDoughnuts();
        LoadCupColours();
        LoadBossDamage();
        LoadColourStages();
        LoadSurpriseCounts();
        LoadBees();
    }

    private void LoadBoard()
    {
        Cells.AddRange(document.Rows("BlockTag").Select(row => row.Value.Split(',')));
        if (Cells.Count == 0)
            throw new LevelException("BlockTag", "is missing");
        if (Cells.Exists(row => row.Length != Cells[0].Length))
            throw new LevelException("BlockTag", "has rows of different lengths");
        foreach (var code in Cells.SelectMany(row => row))
            LevelDocument.Int("BlockTag", code);
        var things = document.Rows("CandyTag").ConvertAll(row => row.Value.Split(','));
        for (var row = 0; row < Cells.Count; row++)
        {
            var ids = row < things.Count ? things[row] : [];
            Things.Add([
                .. Enumerable
                    .Range(0, Cells[0].Length)
                    .Select(column => column < ids.Length ? ids[column].Trim() : "0"),
            ]);
        }

        (level.RowCount, level.ColumnCount) = (Text(Cells.Count), Text(Cells[0].Length));
        LoadTeleports();
    }

    private void LoadLimits()
    {
        level.ColourCount = document.Text("NoOfColors");
        level.HasMoveLimit = document.Text("Mode") == "Moves";
        level.MovesOrTime = document.Text(level.HasMoveLimit ? "NoOfMoves" : "TotalTime");
        var stars = document.Texts("Star");
        if (stars.Count < 3)
            throw new LevelException("Star", "needs three scores");
        (level.Star1Score, level.Star2Score, level.Star3Score) = (stars[0], stars[1], stars[2]);
    }

    // ---- Goals ----

    private void LoadObjectives()
    {
        const int all = 11,
            needed = 3;
        var isOn = document.Bools("Objectives");
        if (isOn.Count < needed)
            throw new LevelException("Objectives", "needs at least three entries");
        isOn.AddRange(Enumerable.Repeat(false, all));
        // In the order in which the game numbers its objectives. DocumentWriter writes the same order.
        level.HasScoreGoal = isOn[0];
        level.HasJellyGoal = isOn[1];
        level.HasOrders = isOn[2];
        level.HasStoneGoal = isOn[3];
        level.HasBirds = isOn[4];
        level.HasIngredientGoal = isOn[5];
        level.HasTrayGoal = isOn[6];
        level.HasFlowerGoal = isOn[7];
        level.HasFirstBoss = isOn[8];
        level.HasBossRockets = isOn[9];
        level.HasSecondBoss = isOn[10];
        if (level.HasScoreGoal)
            level.TargetScore = document.Text("TargetScore");
        if (level.HasIngredientGoal)
            level.IngredientCount = document.Text("Ingredient");
        if (level.HasOrders)
            LoadOrders(document.Element("Orders"));
    }

    // ---- Counts ----

    /// <summary>
    /// Where the level doesn't say how many, the things have numbers of their own, not those that the editor gives to
    /// new ones.
    /// </summary>
    private void LoadMissingCounts()
    {
        var ids = Things.SelectMany(row => row).Select(id => id.ToIntOrDefault(0)).ToList();
        var gifts = ids.Count(id => id is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + EditorLevel.Colours);
        if (gifts > 0 && !document.Has("GiftCounter"))
            level.GiftBoxHits = string.Join(',', Enumerable.Repeat("1", gifts));
        if (Has(LevelId.Locks) && !document.Has("LockCounter"))
            level.LockKeyCounts = "5";
        if ((Has(LevelId.GoodBug) || Has(LevelId.GoodEgg)) && !document.Has("posBugMove"))
            level.GoodBugInterval = "2";

        bool Has(int thing) => ids.Exists(id => Form.Of(id)?.Id == thing);
    }

    private void LoadSurpriseCounts()
    {
        var ofColours = new[] { "MoveCount", "HcCount", "GiftCount", "TimeCount" }.SelectMany(ending =>
            LevelReader.Colours.Select(colour => colour + ending)
        );
        foreach (var name in ofColours.Append("partypackCount").Where(document.Has))
            level.SurpriseCounts[name] = document.Text(name);
    }

    // ---- Objects of several cells ----

    private void Load(LargeObjectKind kind)
    {
        var found = Array.FindAll(kind.Elements, element => document.Has(element.Name));
        foreach (var element in found)
            kind.Read(level, element, document.Texts(element.Name, element.Between));
        // The game looks at the first size alone, so the second one may be missing.
        if (kind.Elements.Where(element => element.IsSize).ToArray() is [var size, var width, ..])
            if (document.Has(size.Name) && !document.Has(width.Name))
                kind.Read(level, width, document.Texts(size.Name));
        var isSwitchedByObjectives = kind == LargeObjectKind.Birds || kind == LargeObjectKind.BossRockets;
        if (found.Length > 0 && !isSwitchedByObjectives)
            kind.SetOn(level, true);
    }

    // ---- What may come ----

    private void Load(ChanceList list)
    {
        if (!document.Has(list.Element))
            return;
        if (list.Used is { } used)
            used(level) = true;
        var percentages = document.Texts(list.Percentages);
        foreach (var (i, code) in document.Ints(list.Element).Index())
        {
            if (list.Find(code, level) is not { } chance)
            {
                Log.Warn($"{list.Element}: {code} is unknown and is left out");
                continue;
            }

            chance.IsOn = true;
            chance.Percentage = At(list.Percentages, percentages, i);
        }
    }

    /// <summary>Switches the colours of a table on, and gives each of them its number.</summary>
    /// <param name="name">The element of the table.</param>
    /// <param name="ids">In it, the element that names the colours.</param>
    /// <param name="numbers">In it, the element with a number for each of them.</param>
    /// <returns>Whether the document has the table.</returns>
    private bool LoadColours<T>(string name, string ids, string numbers, List<T> colours, TextIn<T> text)
        where T : Option
    {
        if (document.ElementOrNull(name) is not { } table)
            return false;
        foreach (var (i, id) in table.Ints(ids).Index())
        {
            var colour = id == DocumentWriter.AnyColour ? 0 : id;
            CheckPlace(name, colour, colours.Count);
            colours[colour].IsOn = true;
            text(colours[colour]) = At(name, table.Texts(numbers), i);
        }

        return true;
    }

    // ---- What all use ----

    private static bool Is(string word, string entry) => entry.Trim().Equals(word, StringComparison.OrdinalIgnoreCase);

    private bool Truth(string name, bool otherwise) => document.Has(name) ? document.Bool(name) : otherwise;

    private static string At(string name, List<string> texts, int i) =>
        i < texts.Count ? texts[i] : throw new LevelException(name, "has too few entries");

    private static void CheckPlace(string name, int id, int count)
    {
        if (id < 0 || id >= count)
            throw new LevelException(name, $"{id} is unknown");
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
