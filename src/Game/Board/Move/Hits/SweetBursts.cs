using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clears plain sweets: one that nobody asks for bursts at once, an ordered one flies to its goal first.
/// </summary>
public sealed class SweetBursts : BoardPart
{
    // Adapt ExpectedPoints, too. Stars follow: "LevelWorkshop --tune" finds them anew.
    private const int PointsForSweet = 15;

    /// <returns>The steps of the flight, which the caller runs; null if the sweet is cleared already.</returns>
    internal IEnumerator<Wait>? Clear(PieceHit hit)
    {
        var isWanted = IsColourWanted(hit.Colour);
        // Of a jar that has burst, the goal gets the jar itself. Its sweet only goes.
        var fliesToGoal = isWanted && !Board.BurstJars.Contains(hit.Piece);
        if (fliesToGoal)
            return FlyThenClear(hit);

        if (!isWanted)
            Burst(hit);
        ClearCell(hit.Cell, hit.Piece);
        return null;
    }

    private void Burst(PieceHit hit)
    {
        // It has been drawn into a special with the others of its match.
        if (Board.GatheredSweets.WasGathered(hit.Cell))
            return;
        AddPoints(PointsForSweet);
        if (IsVisible(hit.Piece))
            ShowSplash(hit.Piece);
    }

    /// <summary>A goal, or the boss, takes sweets of this colour.</summary>
    internal bool IsColourWanted(int colour) =>
        !IsWon && (Board.OpenOrders.Has(OrderId.OfSweet(colour)) || Board.Boss.Colours.Contains(colour));

    private IEnumerator<Wait> FlyThenClear(PieceHit hit)
    {
        const float timeBeforeFlight = 0.1f;
        // One that has left with a blast is on its way already.
        if (!EarlyHiddenSweets.IsHidden(hit.Piece))
        {
            yield return Wait.Seconds(timeBeforeFlight);
            if (hit.Cell.Piece != null && hit.Cell.Piece.Get<Visual>() != null)
                Board.SweetFlights.Send(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>
    /// False for a colour bomb that has opened, and for a sweet that has left with the blast. Stripes and wrappers are
    /// shown by a part of their own.
    /// </summary>
    private static bool IsVisible(SceneObject piece)
    {
        if (EarlyHiddenSweets.IsHidden(piece))
            return false;
        var picture = piece.Get<SpriteView>();
        var isPictureHidden = picture != null && !picture.Enabled;
        return !isPictureHidden || SpecialLooks.HasColouredLook(piece);
    }
}
