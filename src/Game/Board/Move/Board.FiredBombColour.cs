namespace Pelloria.Game;

/// <summary>
/// A colour bomb that no swap sets off, but a power, has no sweet to take its colour from. It takes a colour that the
/// level asks for, if there is one on the board.
/// </summary>
public partial class Board
{
    private void ChooseBombColour(PieceHit hit)
    {
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        var colour = wanted[0];
        // It may also be the id of an order for a sweet, which is one below the sweet's colour.
        var colourOfOrder = Goals.Orders.Count > 0 ? colour + 1 : colour;

        var sweet = Grid.Rows.Select(row => row.Find(IsWanted)).LastOrDefault(found => found is not null);
        // The bomb blasts the colour that is in its name.
        if (sweet is not null)
            hit.Piece.Name = sweet.Piece!.Name + PieceNames.BombMarker;

        bool IsWanted(Cell cell)
        {
            if (cell.Code != CellCode.Plain || !HoldsKind(cell, PieceKind.Sweet))
                return false;
            var found = cell.Piece!.Colour();
            return found == colour || found == colourOfOrder;
        }
    }

    /// <summary>Colours that rings, the boss or ice bags ask for, or else the ids of the orders.</summary>
    private List<int> WantedColours(int bombColour)
    {
        if (Rings.ColoursInRings.Count > 0)
            return ColoursOfRings(Rings.ColoursInRings, Rings.AllRings, OrderId.Ring, bombColour);
        if (BigBombRings.ColoursInBigBombRings.Count > 0)
        {
            var (colours, rings) = (BigBombRings.ColoursInBigBombRings, BigBombRings.AllBigBombRings);
            return ColoursOfRings(colours, rings, OrderId.BigBombRing, bombColour);
        }

        if (Boss.Colours.Count > 0)
            return [.. Boss.Colours];
        return IceBags.ColoursOnBoard.Count > 0 ? [.. IceBags.ColoursOnBoard] : [.. Goals.Orders];
    }

    /// <summary>
    /// Each colour as often as there are open rings for the bomb's own colour, if the level asks for rings.
    /// </summary>
    private List<int> ColoursOfRings(List<int> colours, List<Ring> rings, int order, int bombColour)
    {
        if (!OpenOrders.Has(order))
            return [];
        var openRings = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, openRings))];
    }
}
