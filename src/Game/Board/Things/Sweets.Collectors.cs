using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Hands cleared sweets to the things on the board that collect their colour, such as jars and cakes. A sweet with a
/// badge, such as "+2", counts for several.
/// </summary>
public sealed partial class Sweets
{
    private void FeedCollectors(SceneObject piece)
    {
        Board.HoneyJars.Feed(piece);
        Board.Honeycombs.Feed(piece);
        Board.IceBags.Feed(piece);
        RingSlotFlights.Feed(piece, Board.Rings.AllRings);
        RingSlotFlights.Feed(piece, Board.BigBombRings.AllBigBombRings);
    }

    /// <summary>Whether something on the board collects sweets of this colour.</summary>
    internal bool HasCollector(int colour)
    {
        return Board.HoneyJars.HoneyJarsOnBoard.Exists(IsOfColour)
            || Board.IceBags.IceBagsOnBoard.Exists(IsOfColour)
            || Board.Honeycombs.HoneycombsOnBoard.Exists(comb => comb.Colour == colour && comb.SweetsLeft > 0)
            || Board.Rings.AllRings.Exists(NeedsColour)
            || Board.BigBombRings.AllBigBombRings.Exists(NeedsColour);

        bool IsOfColour(SceneObject collector) => collector != null && collector.Colour() == colour;
        bool NeedsColour(Ring ring) => ring.CountNeeded(colour) > 0;
    }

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

    private static int ShownExtraOf(SceneObject badge) => badge.ActiveSelf ? ExtraOf(badge) : 0;

    /// <summary>The number of a badge such as "+2"; 0 for an empty one.</summary>
    internal static int ExtraOf(SceneObject badge)
    {
        var text = badge.Get<TextView>();
        if (text == null || text.Text.Length < 2)
            return 0;
        return int.TryParse(text.Text.AsSpan(1), CultureInfo.InvariantCulture, out var extra) ? extra : 0;
    }
}
