using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Writes a player's place on the badge of their row, whose disc changes with it.</summary>
internal static class RankBadge
{
    /// <summary>These places have a disc of their own.</summary>
    private const int PlacesWithDisc = 3;

    public static void Show(SceneObject row, int rank)
    {
        var badge = row.Require("badge");
        badge.Require("txt-badge").Require<TextView>().Text = TextOf(rank);
        var disc = badge.Require<ImageView>();
        disc.Enabled = rank <= PlacesWithDisc;
        if (disc.Enabled)
            disc.Sprite = "disc-" + TextOf(rank);
    }

    private static string TextOf(int number) => number.ToString(CultureInfo.InvariantCulture);
}
