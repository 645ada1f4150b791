using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes a player's place on the badge of their row. The rows of this game have one "badge", whose disc changes.
/// Others may have four: "badge-1" to "badge-3", and "badge-4" for all other places.
/// </summary>
internal static class RankBadge
{
    /// <summary>These places have a disc of their own.</summary>
    private const int PlacesWithDisc = 3;

    public static void Show(SceneObject row, int rank)
    {
        if (row.Find("badge") is { } badge)
            ShowDisc(badge, rank);
        else
            ChooseBadge(row, rank);
    }

    private static void ShowDisc(SceneObject badge, int rank)
    {
        WriteRank(badge, rank);
        var disc = badge.Require<ImageView>();
        disc.Enabled = rank <= PlacesWithDisc;
        if (disc.Enabled)
            disc.Sprite = "disc-" + TextOf(rank);
    }

    private static void ChooseBadge(SceneObject row, int rank)
    {
        const int badgeOfAllOthers = PlacesWithDisc + 1;
        var chosen = Math.Min(rank, badgeOfAllOthers);
        for (var number = 1; number <= badgeOfAllOthers; number++)
        {
            if (row.Find("badge-" + TextOf(number)) is not { } badge)
                continue;
            badge.SetActive(number == chosen);
            if (number == chosen)
                WriteRank(badge, rank);
        }
    }

    private static void WriteRank(SceneObject badge, int rank) =>
        badge.Require("txt-badge").Require<TextView>().Text = TextOf(rank);

    private static string TextOf(int number) => number.ToString(CultureInfo.InvariantCulture);
}
