using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the goals of a level in the window before it: a card for each, or the boss if the level is against one.
/// </summary>
internal static class GoalCards
{
    /// <summary>The last place is for trays only, as on the screen of the level.</summary>
    private const int Places = FreeGoalRows.LastTrayRow,
        PlacesForAllGoals = FreeGoalRows.LastGoalRow;

    /// <param name="container">Holds "img-boss", and "objectiveBg" with the places "objective-1" to
    /// "objective-5".</param>
    /// <param name="level">Null if it can't be read.</param>
    internal static void Show(SceneObject container, LevelPreview? level)
    {
        var isBossLevel = level is { IsBossLevel: true };
        container.ShowPart("img-boss", isBossLevel);
        container.ShowPart("objectiveBg", !isBossLevel);

        var goals = level is null ? [] : level.Goals;
        for (var i = 0; i < Places; i++)
        {
            var card = container.Require(string.Create(CultureInfo.InvariantCulture, $"objectiveBg/objective-{i + 1}"));
            var goal = GoalAt(i, goals);
            card.SetActive(goal is not null);
            if (goal is not null)
                Fill(card, goal);
        }
    }

    /// <summary>The goal that a place shows; null if the place stays empty.</summary>
    private static LevelGoal? GoalAt(int place, List<LevelGoal> goals)
    {
        var goal = goals.ElementAtOrDefault(place);
        var isForTraysOnly = place >= PlacesForAllGoals;
        return isForTraysOnly && goal?.Row != ObjectiveRow.Trays ? null : goal;
    }

    private static void Fill(SceneObject card, LevelGoal goal)
    {
        card.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = goal.Icon;
        card.Require(ObjectiveRow.Count).Require<TextView>().Text = goal.Count.ToString(
            "##,0",
            CultureInfo.InvariantCulture
        );
    }
}
