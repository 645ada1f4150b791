using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Flowers lie among the sweets, and match only with each other. A match of flowers gathers in one of them, which
/// becomes one of the <see cref="CookieDolls"/>.
/// </summary>
public sealed class Flowers : ThingOnBoard
{
    private const string Picture = "flower-1";

    /// <summary>The columns in which flowers and dolls enter from the top, if the level says how many come.</summary>
    internal readonly List<int> FlowerEntryColumns = [];

    internal void SetEntryColumns(List<int> columns) => FlowerEntryColumns.AddRange(columns);

    internal bool CanEnter(Cell cell, int id) =>
        !Board.FromTopCountLists.Has(id) || FlowerEntryColumns.Contains(cell.Column);

    private void MakeFlower(SceneObject piece)
    {
        SetPicture(piece, Picture);
        // Pieces match by their whole names. All flowers share one, whatever colour their sweets had.
        piece.Name = NameOfFirstColour(",spObj1");
        piece.SetKind(PieceKind.Flower);
        ResetPieceScale(piece);
    }

    internal static bool IsFlowerOrDollOn(Cell cell) =>
        HoldsKind(cell, PieceKind.Flower) || HoldsKind(cell, PieceKind.CookieDoll);

    /// <summary>A matched flower or doll becomes a spare sweet of any colour.</summary>
    internal void Clear(PieceHit hit)
    {
        StartClip(BoardClips.Instance.CookieBreak);
        Board.PieceLook.SetPieceColour(hit.Piece, Board.ColourBag.DrawColour());
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>
    /// The matched flowers fly into one of them, which becomes a doll. A long match makes a second doll of another one.
    /// </summary>
    /// <param name="match">Afterwards, it has only the flowers that are still to be cleared.</param>
    internal void Match(SweetMatch match)
    {
        var others = match.Groups[0];
        Board.GatheredSweets.GatherInCell(others, match.Anchor);
        var isLong = others.Count >= SweetMatch.LineOfFive;
        var second = isLong || match.IsCrossing ? others[0] : null;
        TurnIntoDoll(match.Anchor, second);
        if (second is not null)
            others.Remove(second);
    }

    /// <param name="second">Another flower that becomes a doll with it.</param>
    internal void TurnIntoDoll(Cell flower, Cell? second = null)
    {
        if (flower.Piece != null)
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: flower.Piece.Position - Vector3.UnitZ);
        Board.CookieDolls.MakeOfFlower(flower);
        if (second is not null)
            Board.CookieDolls.MakeOfFlower(second);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => Picture,
        Forms =
        [
            new(LevelId.Flower, Picture, at => at.Board.Flowers.MakeFlower(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Several(FromTopId.Flower) with
                    {
                        Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.Flower),
                    },
                ],
            },
        ],
    };
}
