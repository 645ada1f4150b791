using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives each goal the next free row at the head of the screen, with its picture and how many are left.
/// </summary>
public partial class LevelReader
{
    /// <summary>The number of the last row that any goal can take. The one after it is for trays alone.</summary>
    private const int LastGoalRow = 4,
        LastTrayRow = 5;

    private int rowsTaken;

    /// <summary>Where the picture of a goal is in its row.</summary>
    /// <param name="Drop">How far it is below the usual height.</param>
    private readonly record struct IconPlace(Vector2 Size, float Drop = 0);

    /// <summary>Shows a goal in the first free row. If there is none, the goal counts all the same.</summary>
    /// <param name="name">From <see cref="ObjectiveRow"/>. The game finds the row by it later.</param>
    /// <param name="count">How many the level asks for.</param>
    /// <param name="place">Null: the picture stays as the template has it.</param>
    /// <param name="lastRow">The number of the last row that this goal can take.</param>
    /// <returns>How many the player has to reach: a tester may have changed that.</returns>
    private int TakeRow(string name, string picture, int count, IconPlace? place = null, int lastRow = LastGoalRow)
    {
        if (ClaimRow(name, count, lastRow) is not var (icon, shownCount))
            return count;
        var image = icon.Get<ImageView>();
        if (image != null)
            image.Sprite = SpriteLoader.FindSprite(IconSheet, picture) ?? "";
        if (place is { } wanted)
            PlaceIcon(icon, wanted);
        return shownCount;
    }

    /// <summary>Gives the first free row this name and count.</summary>
    /// <returns>The object for its picture, and the count that it shows; null if all rows are taken.</returns>
    private (SceneObject Icon, int ShownCount)? ClaimRow(string name, int count, int lastRow)
    {
        if (FindFreeRow(lastRow) is not { } row)
            return null;
        rowsTaken++;
        // Testers can type on the map how many more each row asks for.
        var shownCount = count + TesterChanges.AddedToGoal(rowsTaken);
        row.Name = name;
        row.Require(ObjectiveRow.Count).Require<TextView>().Text = shownCount.ToString(CultureInfo.InvariantCulture);
        row.SetActive(true);
        return (row.Require(ObjectiveRow.Icon), shownCount);
    }

    /// <summary>Free rows are hidden, and are called "objective-1" and so on.</summary>
    private static SceneObject? FindFreeRow(int lastRow)
    {
        var panel = Screen.ObjectiveRoot;
        if (panel == null)
            return null;
        for (var number = 1; number <= lastRow; number++)
        {
            if (panel.Find("objective-" + number.ToString(CultureInfo.InvariantCulture)) is { ActiveSelf: false } row)
                return row;
        }

        return null;
    }

    private static void PlaceIcon(SceneObject icon, IconPlace place)
    {
        icon.AnchoredPosition = new Vector2(0, -place.Drop);
        if (icon.Rect is { } rect)
            rect.SetSize(place.Size);
    }
}
