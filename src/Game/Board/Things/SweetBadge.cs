using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The badge on a sweet, such as "+2", which makes it count for several: for the orders of the level, and for what
/// collects sweets.
/// </summary>
internal static class SweetBadge
{
    /// <summary>
    /// What a collector gets from an object: one, and what its badge adds. A doughnut does not count itself.
    /// </summary>
    internal static int UnitsOf(SceneObject piece)
    {
        var badge = piece.Find(CountBadge);
        var extra = badge == null ? 0 : ShownExtraOf(badge);
        var own = piece.IsKind(PieceKind.Doughnut) ? 0 : 1;
        return own + extra;
    }

    /// <summary>0 for a badge that is hidden.</summary>
    internal static int ShownExtraOf(SceneObject badge) => badge.ActiveSelf ? ExtraOf(badge) : 0;

    /// <summary>The number of a badge; 0 for an empty one.</summary>
    internal static int ExtraOf(SceneObject badge)
    {
        var text = badge.Get<TextView>();
        if (text == null || text.Text.Length < 2)
            return 0;
        return int.TryParse(text.Text.AsSpan(1), CultureInfo.InvariantCulture, out var extra) ? extra : 0;
    }
}
