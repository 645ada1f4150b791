using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Mysteries are matched like sweets. A matched one opens, and leaves a gift or something bad on its cell, which
/// <see cref="Surprises"/> draws.
/// </summary>
public sealed class Mysteries : ThingOnBoard
{
    internal static ThingRules Row =>
        new(Swappable | Matchable | MatchedAfterSwap | TakenByBlasts | ClearedByTwoBombs | KeepsWebsOff)
        {
            Hit = (board, hit) => board.Mysteries.Hit(hit.Cell, hit.Piece),
            Forms =
            [
                new(LevelId.Mysteries, "mysteryObj{c}", at => at.Board.Mysteries.Make(at.Piece, at.Colour))
                {
                    HasColours = true,
                    CellColour = CellColour.AfterFirstSweets,
                    FromTop = [FromTopKind.Several(FromTopId.Mysteries)],
                },
            ],
        };

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        Dress(piece, "GamePlay/mysteryObj" + Digits(piece.Colour()), "Mystery", Vector3.Zero);
        piece.SetKind(PieceKind.Mystery);
        ResetPieceScale(piece);
    }

    private IEnumerator<Wait> Hit(Cell cell, SceneObject piece)
    {
        AddPoints(350);
        StartClip(BoardClips.Instance.MysteryBreak);
        EffectOver(cell, "Sweet Squeezes_" + Digits(piece.Colour()), 1);
        yield return Wait.Seconds(0.3f);
        if (piece == null || cell.Piece != piece)
            yield break;
        piece.SetKind(PieceKind.Sweet);
        piece.RemovePart("Mystery");
        ShowOwnPicture(piece, true);
        Board.Surprises.LeaveAfterMystery(cell);
    }
}
