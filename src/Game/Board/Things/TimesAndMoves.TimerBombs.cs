using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Timer bombs are sweets that carry a number of moves. If one is not cleared until then, the level is lost. No level
/// of the road has any.
/// </summary>
public sealed partial class TimesAndMoves
{
    internal static ThingRules TimerBombRow => new(HammerProof | Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.TimesAndMoves.ClearTimerBomb(hit)),
        Picture = Coloured("_Timer"),
        Forms =
        [
            new(ThingForm.NotInRows, "", at => at.Board.TimesAndMoves.MakeTimerBomb(at.Piece, at.Count)),
        ],
    };

    /// <summary>Moves that a new bomb leaves the player. With 0, bombs don't count.</summary>
    private int bombMoves = 10;

    /// <summary>The numbers on the timer bombs.</summary>
    private readonly List<SceneObject> bombNumbers = [];

    /// <param name="moves">For this bomb and all after it.</param>
    private void MakeTimerBomb(SceneObject piece, int? moves)
    {
        bombMoves = moves ?? bombMoves;
        var number = ShowNumberOn(piece, Digits(bombMoves), new Vector3(0, -0.03f, -0.1f));
        bombNumbers.Add(number.Object);
        SetPicture(piece, piece.PlainName() + "_Timer");
        piece.SetKind(PieceKind.TimerBomb);
        ResetPieceScale(piece);
    }

    /// <summary>After a move: at 0, a bomb ends the level.</summary>
    internal void CountDownBombs()
    {
        if (bombMoves == 0)
            return;
        foreach (var number in bombNumbers.ToList())
        {
            if (number == null || number.Get<TextView>() is not { } text)
                continue;
            var left = text.Text.ToIntOrDefault(0) - 1;
            text.Text = Digits(left);
            if (left != 0)
                continue;
            if (Board.Goals.AreObjectivesMet())
                Board.DeclareWin(lockOrientation: true);
            else
                Board.Outcome.Lose();
        }
    }

    private void ClearTimerBomb(PieceHit hit)
    {
        foreach (var part in hit.Piece.Children)
            if (RemoveFuse(part))
                Destroy(part);
        ShowSplash(hit.Piece);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>The number of a bomb goes, and with it the bomb.</summary>
    /// <returns>Whether the part was such a number.</returns>
    internal bool RemoveFuse(SceneObject part) => bombNumbers.Remove(part);
}
