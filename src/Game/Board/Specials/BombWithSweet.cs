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
        var ownName = bomb.PlainName();
        var partnerName = PieceNames.SweetName(swap.Other(bombCell).Piece!.Colour());
        var hasOtherColour = SwappedBomb.HasOwnColour(bomb) && ownName != partnerName;
        SwappedBomb.Defuse(bomb);
        Open(bomb);

        StartRoutine(Board.Dimming.DimForColourBomb());
        yield return StartRoutine(
            hasOtherColour
                ? ClearTwoColours(bombCell, ownName, partnerName, from)
                : ClearColour(bombCell, partnerName, from)
        );
        SweetBadge.RemoveAll(Grid);
    }

    /// <param name="name">Of the sweets that are cleared, such as "Candy_3".</param>
    /// <param name="from">Where the trails of the bomb set out.</param>
    private IEnumerator<Wait> ClearColour(Cell bomb, string name, Vector3 from)
    {
        var targets = WithBombFirst(Board.ColourBombTargets.TakeNamed(name), bomb);
        Light(targets.ToClear);
        yield return StartRoutine(SendTrails(targets, bomb, from));
        Board.Dimming.LightUp();
        PayForSweets(targets, bomb);
        yield return StartRoutine(Burst(bomb, targets, bySwipe: true));
    }

    /// <summary>The bomb goes with the sweets of its own colour.</summary>
    private IEnumerator<Wait> ClearTwoColours(Cell bomb, string ownName, string partnerName, Vector3 from)
    {
        BombSettings.NoteTwoColoursCleared();
        var own = WithBombFirst(Board.ColourBombTargets.TakeNamed(ownName), bomb);
        var partners = Board.ColourBombTargets.TakeNamed(partnerName);
        Light([.. own.ToClear, .. partners.ToClear]);
        yield return StartRoutine(SendTrails(own, bomb, from));
        PayForSweets(own, bomb);
        yield return StartRoutine(Burst(bomb, own, bySwipe: true));

        yield return StartRoutine(Board.ColourBombTrails.SendAll(partners.ToClear, from, OverCell));
        Board.Dimming.LightUp();
        yield return StartRoutine(Burst(bomb, partners, bySwipe: false));
    }

    /// <summary>The bomb is cleared with the sweets, before them.</summary>
    private static ColourBombTargets.Found WithBombFirst(ColourBombTargets.Found found, Cell bomb) =>
        found with
        {
            ToClear = [bomb, .. found.ToClear.Where(cell => cell != bomb)],
        };

    private void Light(List<Cell> targets) =>
        Board.ColourBombTrails.Light(targets, Board.HoneyJars.HoneyJarsOnBoard, Board.Cages.CagesOnBoard);

    private IEnumerator<Wait> SendTrails(ColourBombTargets.Found targets, Cell bomb, Vector3 from) =>
        Board.ColourBombTrails.SendAll(targets.ToClear.FindAll(cell => cell != bomb), from, OverPiece);

    private void PayForSweets(ColourBombTargets.Found targets, Cell bomb) =>
        AddPoints(PointsForSweet * targets.ToClear.Count(cell => cell != bomb));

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
}
