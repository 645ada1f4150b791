using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Flowers lie among the sweets, and match only with each other. Players see them as buds. A match of flowers gathers
/// in one of them, which becomes one of the <see cref="CookieDolls"/>.
/// </summary>
public sealed class Flowers : BoardThing
{
    private const string Picture = "flower-1";

    /// <summary>The columns in which flowers and dolls enter from the top, if the level says how many come.</summary>
    internal readonly List<int> FlowerEntryColumns = [];

    internal void SetEntryColumns(List<int> columns) => FlowerEntryColumns.AddRange(columns);

    /// <summary>If the level doesn't say how many come, they may enter in every column.</summary>
    /// <param name="id">The <see cref="FromTopId"/> of flowers or of dolls.</param>
    internal bool CanEnter(Cell cell, int id) =>
        !Board.FromTopCountLists.Has(id) || FlowerEntryColumns.Contains(cell.Column);

    private void Make(SceneObject piece)
    {
        SetPicture(piece, Picture);
        // Pieces match by their whole names. All flowers share one, whatever colour their sweets had.
        piece.Name = NameOfFirstColour(",spObj1");
        piece.SetKind(PieceKind.Flower);
        ResetPieceScale(piece);
    }

    internal static bool IsFlowerOrDollOn(Cell cell) =>
        HoldsKind(cell, PieceKind.Flower) || HoldsKind(cell, PieceKind.CookieDoll);

    /// <summary>
    /// A matched flower or doll leaves the board as a sweet of any colour, and will come back as one.
    /// </summary>
    internal void Clear(PieceHit hit)
    {
        PlaySound(BoardClips.Instance.CookieBreak);
        Board.PieceLook.SetPieceColour(hit.Piece, Board.ColourBag.DrawColour());
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>
    /// The matched flowers fly into one of them, which becomes a doll. Five in a line and lines that cross make a
    /// second doll.
    /// </summary>
    /// <param name="match">Afterwards, it has only the flowers that are still to be cleared.</param>
    internal void Match(SweetMatch match)
    {
        var others = match.Groups[0];
        Board.GatheredSweets.GatherInCell(others, match.Anchor);
        if (match.IsCrossing || others.Count >= SweetMatch.LineOfFive)
            TurnIntoTwoDolls(match.Anchor, others);
        else
            TurnIntoDoll(match.Anchor);
    }

    /// <param name="others">The first of them becomes a doll as well, and leaves the list.</param>
    internal void TurnIntoTwoDolls(Cell flower, List<Cell> others)
    {
        TurnIntoDoll(flower);
        Board.CookieDolls.MakeFromFlower(others[0]);
        others.RemoveAt(0);
    }

    internal void TurnIntoDoll(Cell flower)
    {
        if (flower.Piece != null)
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: flower.Piece.Position - Vector3.UnitZ);
        Board.CookieDolls.MakeFromFlower(flower);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | BlocksWebs | PassedByJellyMonsters)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => Picture,
        Forms =
        [
            new(LevelId.Flower, Picture, at => at.Board.Flowers.Make(at.Piece))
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
