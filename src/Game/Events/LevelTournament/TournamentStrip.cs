using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in windows how far the player has come in the tournament over five levels: won levels with a tick, the present
/// one, and those to come.
/// </summary>
public static class TournamentStrip
{
    /// <summary>Colours around the number of a level.</summary>
    private static readonly Color Hard = Color.Parse("#8323c3"),
        Won = Color.Parse("#834000"),
        Current = Color.Parse("#396700"),
        Upcoming = Color.Parse("#5f5f5f");

    /// <param name="levels">An object of the template Interface/TournamentStrip. It holds "level-1" and so on.</param>
    public static void Show(SceneObject levels)
    {
        foreach (var (mark, level) in Marks(levels))
        {
            var isWon = IsWon(level);
            var isToCome = level > EventLevels.LastUnlocked;
            mark.ShowPart("enable", !isToCome);
            mark.ShowPart("checkMark", isWon);
            if (isToCome)
                SetOutline(mark, Upcoming);
            else
                ShowBadge(mark, level, isWon);
        }
    }

    private static bool IsWon(int level) => level < EventLevels.LastUnlocked;

    private static void ShowBadge(SceneObject mark, int level, bool isWon)
    {
        var isHard = LevelTournamentManager.Instance.Levels.Order.HardPlaces.Contains(level);
        var (badge, outline) = (isHard, isWon) switch
        {
            (true, _) => ("badge-purple", Hard),
            (_, true) => ("badge-orange", Won),
            _ => ("badge-green", Current),
        };
        if (mark.Find("enable") is { } picture)
            picture.Require<ImageView>().Sprite = badge;
        SetOutline(mark, outline);
    }

    private static void SetOutline(SceneObject mark, Color colour)
    {
        if (mark.Find("txt-level") is { } number)
            number.Require<TextView>().OutlineColor = colour;
    }

    /// <summary>
    /// Shows below each won level the points that it will bring to another tournament, once all five are won or their
    /// time is over.
    /// </summary>
    /// <param name="levels">The same object as for <see cref="Show"/>.</param>
    /// <param name="box">The part of each level that shows the points of this tournament.</param>
    /// <param name="bank">Where the points wait until then.</param>
    internal static void ShowPoints(SceneObject levels, string box, PointBank bank, string icon)
    {
        foreach (var (mark, level) in Marks(levels))
        {
            if (!IsWon(level) || mark.Find(box) is not { } points)
                continue;
            points.SetActive(true);
            points.Require("img-icon").Require<ImageView>().Sprite = icon;
            var number = bank.PointsOf(level).ToString(CultureInfo.InvariantCulture);
            points.Require("txt-Score").Require<TextView>().Text = number;
        }
    }

    private static IEnumerable<(SceneObject Mark, int Level)> Marks(SceneObject levels)
    {
        const string prefix = "level-";
        foreach (var child in levels.Children.ToArray())
            if (child.Name.StartsWith(prefix, StringComparison.Ordinal))
                yield return (child, child.Name[prefix.Length..].ToIntOrDefault(0));
    }
}
