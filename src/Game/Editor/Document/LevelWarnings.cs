using System.Globalization;
using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Finds goals that the player could not see or reach, and what would never come. The level is saved all the same, and
/// the designer told.
/// </summary>
/// <param name="document">The document that was just written.</param>
internal sealed class LevelWarnings(EditorLevel level, SavedBoard board, XElement document)
{
    private readonly List<string> found = [];

    internal List<string> Find()
    {
        CheckGoalRows();
        CheckBoss();
        if (new Presence(level, board.Things)[LevelId.IceBags] && !HoldsNumber(level.IceBagExitColumns))
            found.Add("Ice bags never leave: no ExitColumn");
        AddNamed("Nothing to do", EmptyGoals());
        AddNamed("None ever comes", MissingThings());
        CheckCovered();
        AddNamed("Columns and intervals need \"/\" between numbers", UnreadEntries());
        CheckStars();
        return found;
    }

    private void AddNamed(string fault, List<string> names)
    {
        if (names.Count > 0)
            found.Add($"{fault}: {string.Join(", ", names)}");
    }

    /// <summary>How many rows the screen needs for the goals. Points and bosses have none.</summary>
    private int CountGoalRows()
    {
        var hasBirdGoal = level.HasBirdGoal && LargeObjectKinds.Birds.Saved(level, board).Count > 0;
        bool[] goals =
        [
            level.HasJellyGoal,
            level.HasStoneGoal,
            hasBirdGoal,
            level.HasIngredientGoal,
            level.HasTrayGoal,
            level.HasFlowerGoal,
        ];
        var orders = level.HasOrders ? Chosen(level.Orders).Count : 0;
        return goals.Count(isOn => isOn) + orders;
    }

    private void CheckGoalRows()
    {
        const int room = 4;
        var rows = CountGoalRows();
        if (rows > room)
            found.Add($"{rows} goals: the screen shows {room}");
    }

    private void CheckBoss()
    {
        if (!level.HasSecondBoss)
            return;
        // He and the colours that hurt him stand on their icons.
        if (CountGoalRows() > 0)
            found.Add("The boss hides all other goals");
        string[] hurting = ["bearsBlockX", "hiddenObjBlockX", "ColorToDisplayForBoss", "ColorToDisplayForBoss2"];
        if (!Array.Exists(hurting, name => document.Element(name) is not null))
            found.Add("Nothing hurts the boss");
    }

    private void CheckCovered()
    {
        // Only one of two objects on a cell could be broken.
        var shared = LeftOutFinder
            .CoveredCells(level, board)
            .GroupBy(cell => cell)
            .FirstOrDefault(objects => objects.Count() > 1);
        if (shared is { Key: var (row, column) })
            found.Add($"Two objects lie on each other at {row},{column}");
    }

    private void CheckStars()
    {
        var stars = LevelReader.Complete([
            level.Star1Score.ToIntOrDefault(0),
            level.Star2Score.ToIntOrDefault(0),
            level.Star3Score.ToIntOrDefault(0),
        ]);
        if (stars[0] >= stars[1] || stars[1] >= stars[2])
            found.Add($"The scores of the stars don't rise: {string.Join(", ", stars)}");
    }

    /// <summary>Goals for things that are not there and never enter.</summary>
    private List<string> MissingThings()
    {
        List<string> missing = [];
        if (level.HasIngredientGoal && new LevelSupply(level, board).CountOf(LevelId.Ingredient) == 0)
            missing.Add("Ingredient");
        // No level can place cherries.
        if (level.HasOrders && level.Orders[OrderId.Cherry].IsOn)
            missing.Add(OrderNames.Of(OrderId.Cherry));
        return missing;
    }

    /// <summary>
    /// Columns and intervals of what comes from outside that the game can't read. It passes over them, and the thing
    /// never comes.
    /// </summary>
    private List<string> UnreadEntries()
    {
        var top = document.Element("FromTop");
        XElement?[] lists =
        [
            top?.Element("Interval"),
            top?.Element("Column"),
            document.Element("topMovingObjInterval"),
            document.Element("bottomMovingObjInterval"),
        ];
        var entries = lists.SelectMany(list => list?.Value.Split(',') ?? []);
        return [.. entries.Where(entry => !IsReadable(entry))];

        static bool IsReadable(string entry) =>
            Array.TrueForAll(entry.Split('/'), number => int.TryParse(number, CultureInfo.InvariantCulture, out _));
    }

    /// <summary>Goals that ask for all there is, where there is none. The game takes them for met.</summary>
    private List<string> EmptyGoals()
    {
        List<string> goals = [];
        if (IsZero("JellyObjectiveCount"))
            goals.Add("Snow");
        if (IsZero("StoneObjectiveCount"))
            goals.Add("Wallnut");
        if (IsZero("FlowerObjectiveCount"))
            goals.Add("Ice Tray");
        if (level.HasOrders)
            goals.AddRange(EmptyOrders());
        return goals;

        bool IsZero(string element) => document.Element(element)?.Value == "0";
    }

    private IEnumerable<string> EmptyOrders()
    {
        var contents = new LevelContents(new LevelDocument(new XDocument(document)));
        return Chosen(level.Orders)
            .Where(id => level.Orders[id].AsksForEverything && IsNonePlaced(id, contents))
            .Select(OrderNames.Of);
    }

    private static bool IsNonePlaced(int order, LevelContents contents)
    {
        try
        {
            return Order.All[order].Placed?.Invoke(contents) == 0;
        }
        catch (LevelException)
        {
            // What the game can't read is no reason not to save.
            return false;
        }
    }
}
