using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The levels of the tournament over five levels in a row: won ones with a tick, the present one, and those still to come.</summary>
public static class TournamentStrip
{
    private static readonly Color Hard = Color.Parse("#8323c3"), Won = Color.Parse("#834000"), Present = Color.Parse("#396700"), ToCome = Color.Parse("#5f5f5f");

    /// <param name="levels">Holds "level-1" and so on, each with "enable", "checkMark" and "txt-level".</param>
    public static void Show(SceneObject levels)
    {
        var present = UserProfile.LastUnlockedEventLevel;
        foreach (var (mark, level) in Marks(levels))
        {
            var isHard = TournamentManager.Instance.HardLevels.Contains(level);
            mark.ShowPart("enable", level <= present);
            mark.ShowPart("checkMark", level < present);
            if (level <= present && mark.Find("enable") is { } picture)
                picture.Require<ImageView>().Sprite = isHard ? "badge-purple" : level < present ? "badge-orange" : "badge-green";
            if (mark.Find("txt-level") is { } number)
                number.Require<TextView>().OutlineColor = level > present ? ToCome : isHard ? Hard : level < present ? Won : Present;
        }
    }

    /// <summary>Below each won level the points that it will bring to other tournaments once all five are won or their time is over.</summary>
    /// <param name="levels">The marks also have boxes, each with an icon and "txt-Score".</param>
    /// <param name="box">The name of the box for one tournament.</param>
    /// <param name="bank">The setting of their sum.</param>
    public static void ShowPoints(SceneObject levels, string box, string bank, string icon)
    {
        foreach (var (mark, level) in Marks(levels))
        {
            if (level >= UserProfile.LastUnlockedEventLevel || mark.Find(box) is not { } points) continue;
            points.SetActive(true);
            points.Require("img-icon").Require<ImageView>().Sprite = icon;
            points.Require("txt-Score").Require<TextView>().Text = PointBank.PointsOfLevel(bank, level).ToString(CultureInfo.InvariantCulture);
        }
    }

    private static IEnumerable<(SceneObject Mark, int Level)> Marks(SceneObject levels) => levels.Children
        .Select(mark => (mark, mark.Name.StartsWith("level-", StringComparison.Ordinal) ? mark.Name[6..].ToIntOrDefault(0) : 0)).Where(one => one.Item2 > 0).ToArray();
}
