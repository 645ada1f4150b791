using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>Finds goals of a saved level that the player could not see or reach.</summary>
/// <param name="document">The document that was just written.</param>
internal sealed class GoalWarnings(EditorLevel level, SavedBoard board, XElement document)
{
    private readonly List<string> found = [];

    internal List<string> Find()
    {
        CheckGoalCount();
        if (level.HasSecondBoss)
            CheckBoss();
        AddNamed("Nothing to do", EmptyGoals());
        AddNamed("None ever comes", MissingThings());
        return found;
    }

    private void AddNamed(string fault, List<string> names)
    {
        if (names.Count > 0)
            found.Add($"{fault}: {string.Join(", ", names)}");
    }

    private void CheckGoalCount()
    {
        const int rowsOnScreen = FreeGoalRows.LastGoalRow;
        var rows = CountGoals();
        if (rows > rowsOnScreen)
            found.Add($"{rows} goals: the screen shows {rowsOnScreen}");
    }

    /// <summary>How many rows the screen needs for the goals. Points and bosses have none.</summary>
    private int CountGoals()
    {
        bool[] goals =
        [
            level.HasJellyGoal,
            level.HasStoneGoal,
            level.AsksForBirds(board),
            level.HasIngredientGoal,
            level.HasTrayGoal,
            level.HasFlowerGoal,
        ];
        var orders = level.HasOrders ? Option.ChosenIndices(level.Orders).Count : 0;
        return goals.Count(isOn => isOn) + orders;
    }

    private void CheckBoss()
    {
        // The screen shows him, and the colours that hurt him, where the icons of goals would be.
        if (CountGoals() > 0)
            found.Add("The boss hides all other goals");
        // The element names are older than the things: rockets were bears.
        var hasRockets = Has("bearsBlockX");
        var hasHiddenObjects = Has("hiddenObjBlockX");
        var hasColours = Has("ColorToDisplayForBoss") || Has("ColorToDisplayForBoss2");
        if (!hasRockets && !hasHiddenObjects && !hasColours)
            found.Add("Nothing hurts the boss");

        bool Has(string element) => document.Element(element) is not null;
    }

    /// <summary>Goals for things that are not there and never enter.</summary>
    private List<string> MissingThings()
    {
        List<string> missing = [];
        if (level.HasIngredientGoal && new LevelSupply(level, board).CountThing(LevelId.Ingredient) == 0)
            missing.Add("Ingredient");
        // No level can place cherries.
        if (level.HasOrders && level.Orders[OrderId.Cherry].IsOn)
            missing.Add(OrderNames.Of(OrderId.Cherry));
        return missing;
    }

    /// <summary>
    /// Finds goals that ask for all there is, where there is none: the game would take them for met from the start.
    /// </summary>
    /// <returns>Their names in the <see cref="ObjectiveWindow"/>.</returns>
    private List<string> EmptyGoals()
    {
        List<string> goals = [];
        if (IsZero("JellyObjectiveCount"))
            goals.Add(ObjectiveWindow.JellyGoal);
        if (IsZero("StoneObjectiveCount"))
            goals.Add(ObjectiveWindow.StoneGoal);
        // Whatever its name says: documents have the number of trays in it.
        if (IsZero("FlowerObjectiveCount"))
            goals.Add(ObjectiveWindow.TrayGoal);
        if (level.HasOrders)
            goals.AddRange(EmptyOrders());
        return goals;

        bool IsZero(string element) => document.Element(element)?.Value == "0";
    }

    private IEnumerable<string> EmptyOrders()
    {
        var contents = new LevelContents(new LevelDocument(new XDocument(document)));
        return Option
            .ChosenIndices(level.Orders)
            .Where(id => level.Orders[id].RequiresAll && IsNonePlaced(id, contents))
            .Select(OrderNames.Of);
    }

    private static bool IsNonePlaced(int order, LevelContents contents)
    {
        if (Order.All[order].CountPlaced is not { } countPlaced)
            return false;
        try
        {
            return countPlaced(contents) == 0;
        }
        catch (LevelException)
        {
            // What the game can't read is no reason not to save.
            return false;
        }
    }
}
