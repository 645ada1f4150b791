using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hands out the rows in which the level's screen shows the goals. Free rows are hidden, and are called "objective-1"
/// and so on.
/// </summary>
/// <param name="panel">What holds the rows. Null where somebody shows a board without its screen.</param>
public sealed class FreeGoalRows(SceneObject? panel)
{
    /// <summary>The number of the last row that any goal can take.</summary>
    public const int LastGoalRow = 4;

    /// <summary>One more row is for trays alone.</summary>
    internal const int LastTrayRow = LastGoalRow + 1;

    private int rowsTaken;

    internal bool AreAllFree => rowsTaken == 0;

    /// <summary>Takes the first free row and shows it with this name and count.</summary>
    /// <param name="name">From <see cref="ObjectiveRow"/>. The game finds the row by it later.</param>
    /// <param name="count">How many the level asks for.</param>
    /// <param name="lastRow">The number of the last row that this goal can take.</param>
    /// <returns>Null if all of them are taken. The goal counts all the same.</returns>
    internal GoalRow? Take(string name, int count, int lastRow = LastGoalRow)
    {
        if (FindFree(lastRow) is not { } row)
            return null;
        rowsTaken++;
        var rowNumber = rowsTaken;
        // Testers can type on the map how many more each row asks for.
        var shownCount = count + TesterChanges.AddedToGoal(rowNumber);
        row.Name = name;
        row.Require(ObjectiveRow.Count).Require<TextView>().Text = shownCount.ToString(CultureInfo.InvariantCulture);
        row.SetActive(true);
        return new GoalRow(row.Require(ObjectiveRow.Icon), shownCount);
    }

    private SceneObject? FindFree(int lastRow)
    {
        if (panel == null)
            return null;
        for (var number = 1; number <= lastRow; number++)
        {
            if (panel.Find("objective-" + number.ToString(CultureInfo.InvariantCulture)) is { ActiveSelf: false } row)
                return row;
        }

        return null;
    }
}
