using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.ColourBombTrails;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that is swapped with a plain sweet clears all sweets of that colour. A bomb with a colour of its own
/// clears that one first.
/// </summary>
public sealed class BombWithSweet : Combination
{
    private const int PointsForSweet = 50;

    /// <summary>
    /// The swap is kept, but not used up: the sweet may complete a match as well, which is looked for afterwards.
    /// </summary>
    internal IEnumerator<Wait> Play(Swap swap)
    {
        swap.Keep();
        Board.Goals.Count(OrderId.ColourBomb);
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        var bomb = bombCell.Piece!;
        var from = bomb.Position - Vector3.UnitZ;
        SwappedBomb.Defuse(bomb);
        Open(bomb);

        var partnerName = PieceNames.SweetName(swap.Other(bombCell).Piece!.Colour());
        var clearsOwnColour = SwappedBomb.HasOwnColour(bomb) && bomb.Name != partnerName;
        StartRoutine(Board.Dimming.DimForColourBomb());
        if (clearsOwnColour)
            SwappedBomb.NoteOwnColour();
        var first = Board.ColourBombTargets.TakeNamed(clearsOwnColour ? bomb.Name : partnerName);
        var second = clearsOwnColour ? Board.ColourBombTargets.TakeNamed(partnerName) : ColourBombTargets.Found.Nothing;

        // The bomb goes with the first colour.
        var firstSweets = Without(first.ToClear, bombCell);
        first = first with { ToClear = [bombCell, .. firstSweets] };
        Board.ColourBombTrails.Light(
            [.. first.ToClear, .. second.ToClear],
            Board.HoneyJars.HoneyJarsOnBoard,
            Board.Cages.CagesOnBoard
        );

        yield return StartRoutine(Board.ColourBombTrails.SendAll(firstSweets, from, OverPiece));
        if (!clearsOwnColour)
            Board.Dimming.LightUp();
        AddPoints(PointsForSweet * firstSweets.Count);
        yield return StartRoutine(Burst(bombCell, first, bySwipe: true));

        if (clearsOwnColour)
        {
            var secondSweets = Without(second.ToClear, bombCell);
            yield return StartRoutine(Board.ColourBombTrails.SendAll(secondSweets, from, OverCell));
            Board.Dimming.LightUp();
            yield return StartRoutine(Burst(bombCell, second, bySwipe: false));
        }

        SweetBadge.RemoveAll(Grid);
    }

    private static void Open(SceneObject bomb)
    {
        var burst = bomb.Find(SpecialLooks.BombBlast);
        if (burst != null)
            burst.SetActive(true);
        bomb.Require<SpriteView>().Enabled = false;
    }

    /// <summary>
    /// The trails have landed: hits their cells, covered ones too, and clears the sweets that are free.
    /// </summary>
    private IEnumerator<Wait> Burst(Cell bomb, ColourBombTargets.Found targets, bool bySwipe)
    {
        Board.Blasts.HitAll(targets.ToHit);
        StartRoutine(Board.SleepingSweets.FollowBlast(bomb, targets.ToClear));
        return Blast(targets.ToClear, bySwipe);
    }

    private static List<Cell> Without(List<Cell> cells, Cell cell) => cells.FindAll(other => other != cell);
}
