using System.Globalization;
using System.Xml.Linq;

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

        // First, because others look at what stands on the board.
        LoadBoard();
        LoadLimits();
        LoadObjectives();
        LoadTexts();
        LoadIceBagEntries();
        LoadMissingCounts();

        // This makes the objects; the lines below it add what only birds, rockets or big worms have.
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
        const int needed = 3;
        var isOn = document.Bools("Objectives");
        if (isOn.Count < needed)
            throw new LevelException("Objectives", "needs at least three entries");
        // Older documents don't have the last ones.
        foreach (var (i, objective) in LevelObjective.All.Index())
            objective.Switch(level) = i < isOn.Count && isOn[i];

        if (level.HasScoreGoal)
            level.TargetScore = document.Text("TargetScore");
        if (level.HasIngredientGoal)
            level.IngredientCount = document.Text("Ingredient");
        if (level.HasOrders)
            LoadOrders(document.Element("Orders"));
    }

    // ---- Objects of several cells ----

    private void Load(LargeObjectKind kind)
    {
        var found = Array.FindAll(kind.Elements, element => document.Has(element.Name));
        foreach (var element in found)
            kind.Read(level, element, document.Texts(element.Name, element.Between));
        ReadMissingWidth(kind);

        var isSwitchedByObjectives = Array.Exists(LevelObjective.All, objective => objective.Objects == kind);
        if (found.Length > 0 && !isSwitchedByObjectives)
            kind.SetOn(level, true);
    }

    /// <summary>
    /// Gives shapes their number once more as their width. The game looks at the first size alone, so some documents
    /// leave the second one out.
    /// </summary>
    private void ReadMissingWidth(LargeObjectKind kind)
    {
        if (Array.FindAll(kind.Elements, element => element.IsSize) is not [var size, var width, ..])
            return;
        if (document.Has(size.Name) && !document.Has(width.Name))
            kind.Read(level, width, document.Texts(size.Name));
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
