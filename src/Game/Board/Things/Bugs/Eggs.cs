using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Eggs lie among the sweets and can be swapped with them. In each waits a bug, a good one or a bad one. The first hit
/// cracks the shell, the second lets the bug out, which then lives on the board as one of the <see cref="Creatures"/>.
/// </summary>
public sealed class Eggs : BoardThing
{
    /// <summary>
    /// What an egg shows instead of its sweet, and the name under which that hangs below the piece. A good bug is an
    /// angel, which is spelled so there.
    /// </summary>
    private const string GoodLook = "Angle",
        BadLook = "Devil";

    /// <param name="bug"><see cref="Creatures.GoodBug"/> or <see cref="Creatures.BadBug"/>.</param>
    private void Make(SceneObject piece, int bug)
    {
        var isGood = bug == Creatures.GoodBug;
        piece.AddHiddenNumber(Creatures.CreatureType, bug);
        piece.AddHiddenNumber(Creatures.Damage, 0);
        var look = isGood ? GoodLook : BadLook;
        ReplacePicture(piece, "Popups/" + look, look, Vector3.Zero);
        piece.PreventSweetMatches(isGood ? "eggP" : "eggN");
        piece.SetKind(PieceKind.Egg);
    }

    private void Hit(SceneObject egg)
    {
        var hits = (egg.GetNumber(Creatures.Damage) ?? 0) + 1;
        egg.SetNumber(Creatures.Damage, hits);
        if (hits > 1)
            Hatch(egg);
        else if (BugIn(egg) == Creatures.GoodBug)
            LoseUpperHalf(egg);
    }

    private static int BugIn(SceneObject egg) => Creatures.TypeOf(egg);

    /// <summary>
    /// The crack of a good bug's egg is seen: the upper half of the shell flies off. The other eggs look whole until
    /// they hatch.
    /// </summary>
    private void LoseUpperHalf(SceneObject egg)
    {
        if (egg.Find(GoodLook) is not { } look)
            return;
        PlaySound(BoardClips.Instance.GoodEggTopRemove, oncePerStep: true);
        look.ShowPart("eggFull", false);
        look.ShowPart("eggHalf", true);
        if (look.Find("positive-egg shell") is not { } shell)
            return;
        shell.SetParent(Object);
        shell.SetActive(true);
        shell.DoMove(shell.Position + new Vector3(0.4f, 0.8f, 0), 0.5f);
        shell.DoScale(0, 0.5f).SetEase(Ease.InSine);
        Destroy(shell, 0.6f);
    }

    private void Hatch(SceneObject egg)
    {
        var bug = BugIn(egg);
        if (bug == Creatures.GoodBug)
            PlaySound(BoardClips.Instance.GoodEggFullRemove, oncePerStep: true);
        egg.Name = egg.PlainName();
        foreach (var part in egg.Children)
            Destroy(part);
        Board.Creatures.Make(egg, bug, fromEgg: true);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        HammerProof
        | Swappable
        | MatchedAfterSwap
        | PlainForBlasts
        | ClearedByBlasts
        | HitOnItsCell
        | HitAcrossStick
        | RocketObstacle
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.Eggs.Hit(hit.Piece)),
        Forms =
        [
            new(LevelId.GoodEgg, "positive-egg", at => at.Board.Eggs.Make(at.Piece, Creatures.GoodBug))
            {
                FromTop = [FromTopKind.One(FromTopId.GoodEgg) with { PieceCounts = FromTopKind.CountList.First }],
            },
            new(LevelId.BadEgg, "negative-egg", at => at.Board.Eggs.Make(at.Piece, Creatures.BadBug))
            {
                NumberOnWrittenBoards = Creatures.BadBug,
            },
        ],
    };
}
