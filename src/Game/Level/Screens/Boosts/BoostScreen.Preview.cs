using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in the window before a level what its goals are, and offers the boosts that fit this kind of level.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Places for goals. The last one is for trays only, as on the screen of the level.</summary>
    private const int GoalPlaces = 5,
        PlacesForAllGoals = 4;

    /// <summary>Holds "objectiveBg" with the places "objective-1" to "objective-5", and "img-boss".</summary>
    public SceneObject? ObjectiveContainer;

    /// <summary>Played if the level has birds to set free.</summary>
    [Names(NameOf.Sound)]
    public string BirdSound = "";

    /// <summary>
    /// The goal is to beat the boss. Such a level has a rocket among its boosts, in place of the colour bomb.
    /// </summary>
    public bool IsBossLevel { get; private set; }

    /// <summary>
    /// The boost of three moves adds nine seconds instead in a level against the clock, and its picture says so.
    /// </summary>
    internal static string PictureOfMoves(bool isTimed) => isTimed ? "power-8-seconds" : "power-8";

    /// <summary>Shows the goals, and hides the boosts that don't fit this kind of level.</summary>
    public void ShowObjectives()
    {
        var level = LevelPreview.Read();
        IsBossLevel = level is { IsBossLevel: true };
        OfferFittingBoosts(isTimed: level is { IsTimed: true });
        if (ObjectiveContainer == null)
            return;
        ObjectiveContainer.ShowPart("img-boss", IsBossLevel);
        ObjectiveContainer.ShowPart("objectiveBg", !IsBossLevel);
        var goals = level is null ? [] : level.Goals;
        if (goals.Exists(static goal => goal.Row == ObjectiveRow.Birds))
            Object.PlaySound(BirdSound);
        for (var i = 0; i < GoalPlaces; i++)
        {
            var place = ObjectiveContainer.Require(
                string.Create(CultureInfo.InvariantCulture, $"objectiveBg/objective-{i + 1}")
            );
            var goal = goals.ElementAtOrDefault(i);
            var isTaken = goal is not null && (i < PlacesForAllGoals || goal.Row == ObjectiveRow.Trays);
            place.SetActive(isTaken);
            if (isTaken)
                ShowGoal(place, goal!);
        }
    }

    private static void ShowGoal(SceneObject place, LevelGoal goal)
    {
        place.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite = goal.Icon;
        place.Require(ObjectiveRow.Count).Require<TextView>().Text = goal.Count.ToString(
            "##,0",
            CultureInfo.InvariantCulture
        );
    }

    private void OfferFittingBoosts(bool isTimed)
    {
        if (ButtonOf(PowerIds.ColourBomb) is { } colourBomb)
            colourBomb.SetActive(!IsBossLevel);
        if (ButtonOf(PowerIds.RocketPop) is { } rocket)
            rocket.SetActive(IsBossLevel);
        if (ButtonOf(PowerIds.PlusThreeMoves) is not { } moves)
            return;
        foreach (var picture in (string[])["img-power", "img-locked/picture"])
            moves.Require(picture).Require<ImageView>().Sprite = PictureOfMoves(isTimed);
    }
}
