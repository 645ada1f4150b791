using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hands cleared sweets to the things on the board that collect their colour, such as jars and cakes.
/// </summary>
public sealed class SweetCollectors : BoardThing
{
    internal void Feed(SceneObject piece)
    {
        Board.HoneyJars.Feed(piece);
        Board.Honeycombs.Feed(piece);
        Board.IceBagCounts.Feed(piece);
        Board.SlotFlights.Feed(piece, Board.CakeBoxes.AllBoxes);
        Board.SlotFlights.Feed(piece, Board.SlottedBombs.BombsWithSlots);
    }

    /// <summary>Whether something on the board collects sweets of this colour.</summary>
    internal bool HasCollector(int colour)
    {
        return Board.HoneyJars.HoneyJarsOnBoard.Exists(IsOfColour)
            || Board.IceBags.IceBagsOnBoard.Exists(IsOfColour)
            || Board.Honeycombs.HoneycombsOnBoard.Exists(comb => comb.Colour == colour && comb.SweetsLeft > 0)
            || Board.CakeBoxes.AllBoxes.Exists(NeedsColour)
            || Board.SlottedBombs.BombsWithSlots.Exists(NeedsColour);

        bool IsOfColour(SceneObject collector) => collector != null && collector.Colour() == colour;
        bool NeedsColour(SlottedThing thing) => thing.CountNeeded(colour) > 0;
    }
}
