using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Obstacles that bad bugs, bad mysteries and counters leave in place of the sweet. Levels number them together with
/// covers.
/// </summary>
public sealed partial class Surprises
{
    /// <summary>
    /// Shells and wobble toys have eight numbers each: the first leaves the colour open, the others are colours 1 to 7.
    /// </summary>
    private const int Licorice = 20,
        DoubleLicorice = 28,
        FirstShell = 35,
        LastShell = 42,
        FirstWobbleToy = 43,
        LastWobbleToy = 50,
        LastCover = LastWobbleToy;

    private static bool IsObstacle(int cover) => cover is Licorice or DoubleLicorice or >= FirstShell;

    private void PutObstacle(Cell cell, int number)
    {
        var piece = EnsureSweet(cell);
        switch (number)
        {
            case Licorice:
                Board.Licorices.Make(piece);
                Board.Goals.AskForMore(OrderId.Licorice);
                break;
            case DoubleLicorice:
                Board.Licorices.Make(piece, isTwoLayered: true);
                break;
            case >= FirstShell and <= LastShell:
                Board.Licorices.Make(piece, ColourOf(number - FirstShell));
                Board.Goals.AskForMore(OrderId.ShelledLicorice);
                break;
            case >= FirstWobbleToy and <= LastWobbleToy:
                Board.WobbleToys.Make(piece, ColourOf(number - FirstWobbleToy));
                Board.Goals.AskForMore(OrderId.WobbleToy);
                break;
        }

        Board.RemoveCountBadge(piece);

        static int ColourOf(int colour) => colour == 0 ? Chance.Pick(Board.Instance!.ColourBag.Colours) : colour;
    }
}
