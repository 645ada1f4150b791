/*
 * Makes eggs out of sweets and opens them in two hits. Make, called by the forms in Row, leaves
 * the bug's type and a hit count of 0 on the piece itself, so this class keeps no list of eggs.
 * Hit raises that count and chooses between Crack and Hatch, and Hatch passes the piece on to
 * Creatures.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Eggs of good and bad bugs. The second hit lets the bug out.</summary>
public sealed class Eggs : ThingOnBoard
{
    internal static ThingRules Row => new(HammerProof | Swappable | MatchedAfterSwap | PlainForBlasts | TakenByBlasts | HitOnItsCell
        | HitAcrossStick | RocketObstacle | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Eggs.Hit(hit.Piece)),
        Forms =
        [
            new(LevelId.GoodEgg, "positive-egg", at => at.Board.Eggs.Make(at.Piece, Creatures.GoodBug))
            {
                // Of the two forms, only the good egg has a way in from the top.
                FromTop = [FromTopKind.One(FromTopId.GoodEgg) with { PieceCounts = FromTopKind.CountList.First }],
            },
            new(LevelId.BadEgg, "negative-egg", at => at.Board.Eggs.Make(at.Piece, Creatures.BadBug)) { Written = Creatures.BadBug },
        ],
    };

    /// <param name="type">0 a bad bug's egg, else a good one's.</param>
    private void Make(SceneObject piece, int type)
    {
        // Every type but BadBug gives a good egg, and only one of the two constants is stored.
        var isGood = type != Creatures.BadBug;
        Remember(piece, Creatures.CreatureType, isGood ? Creatures.GoodBug : Creatures.BadBug);
        Remember(piece, Creatures.Damage, 0);
        var look = isGood ? "Angle" : "Devil";
        ShowOwnPicture(piece, false);
        AddPart(piece, "Popups/" + look, look, Vector3.Zero);
        piece.Name += isGood ? ",eggP" : ",eggN";
        piece.SetKind(PieceKind.Egg);
    }

    private void Hit(SceneObject piece)
    {
        // Counts from 0: the first hit makes 1 and cracks the egg, and any later one hatches it.
        // An egg without a count starts at 0 too.
        var hits = (piece.CountOf(Creatures.Damage) ?? 0) + 1;
        piece.SetCount(Creatures.Damage, hits);
        if (hits == 1) Crack(piece);
        else Hatch(piece);
    }

    private static int BugIn(SceneObject egg) => egg.CountOf(Creatures.CreatureType) ?? Creatures.BadBug;

    /// <summary>The shell of a good bug's egg loses its upper half.</summary>
    private void Crack(SceneObject piece)
    {
        // For a bad bug's egg the first hit is only counted, with nothing to see or hear.
        if (BugIn(piece) != Creatures.GoodBug || piece.Find("Angle") is not { } egg) return;
        StartClip(BoardClips.Instance.GoodEggTopRemove, limit: true);
        egg.ShowPart("eggFull", false);
        egg.ShowPart("eggHalf", true);
        if (egg.Find("positive-egg shell") is not { } shell) return;
        shell.SetParent(Object);
        shell.SetActive(true);
        shell.DoMove(shell.Position + new Vector3(0.4f, 0.8f, 0), 0.5f);
        shell.DoScale(0, 0.5f).SetEase(Ease.InSine);
        // The move and the shrinking take 0.5 seconds, so the shell is gone 0.1 seconds after they
        // end.
        Destroy(shell, 0.6f);
    }

    private void Hatch(SceneObject piece)
    {
        var bug = BugIn(piece);
        if (bug == Creatures.GoodBug) StartClip(BoardClips.Instance.GoodEggFullRemove, limit: true);
        // The name and the parts of the egg go first, so that the bug is made on a bare piece.
        piece.Name = piece.PlainName();
        foreach (var part in piece.Children) Destroy(part);
        Board.Creatures.Make(piece, bug, true);
    }
}
