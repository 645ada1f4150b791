using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Obstacles that bad bugs, bad mysteries and counters leave in place of the sweet. Levels number them together with
/// <see cref="SurpriseCovers"/>.
/// </summary>
public sealed class SurpriseObstacles : BoardThing
{
    internal const int Licorice = 20,
        DoubleLicorice = 28;

    /// <summary>
    /// Licorice in a shell and wobble toys have eight numbers each: the first leaves the colour open, the others are
    /// colours 1 to 7.
    /// </summary>
    private const int FirstShell = 35,
        LastShell = 42,
        FirstWobbleToy = 43,
        LastWobbleToy = 50;

    /// <summary>The last number of all covers and obstacles.</summary>
    internal const int Last = LastWobbleToy;

    /// <summary>Whether a number stands for an obstacle. The others are those of covers.</summary>
    internal static bool HasNumber(int number) => number is Licorice or DoubleLicorice or (>= FirstShell and <= Last);

    internal void Place(Cell cell, int number)
    {
        var piece = Board.Surprises.EnsureSweet(cell);
        switch (number)
        {
            case Licorice:
                Board.Licorices.Make(piece);
                Board.Goals.IncreaseOrder(OrderId.Licorice);
                break;
            // An order for licorice counts this as well, but does not ask for more because of it.
            case DoubleLicorice:
                Board.Licorices.Make(piece, isTwoLayered: true);
                break;
            case >= FirstShell and <= LastShell:
                Board.Licorices.Make(piece, ColourOf(number - FirstShell));
                Board.Goals.IncreaseOrder(OrderId.ShelledLicorice);
                break;
            case >= FirstWobbleToy and <= LastWobbleToy:
                Board.WobbleToys.Make(piece, ColourOf(number - FirstWobbleToy));
                Board.Goals.IncreaseOrder(OrderId.WobbleToy);
                break;
        }

        SweetBadge.Remove(piece);

        int ColourOf(int colour) => colour == 0 ? Chance.Pick(Board.ColourBag.Colours) : colour;
    }
}
