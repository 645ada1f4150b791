/*
 * Turns sweets into eggs that take two hits. The forms in EggRow call GenerateEgg, which stores
 * the bug's type and a hit count of 0 on the piece. Each hit then reaches case19, which reads both
 * back: the first cracks the egg, and the second strips the piece and hands it to GenerateBug.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Eggs of good and bad bugs. The second hit lets the bug out.</summary>
public partial class GamePlay
{
    private static Thing EggRow => new(HammerProof | Swapped | MatchedAfterSwap | PlainForBlasts | TakenByBlasts | HitOnItsCell
        | HitAcrossStick | RocketObstacle | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.case19(hit.Cell, hit.Candy)),
        Forms =
        [
            new(LevelId.GoodEgg, "positive-egg", at => at.Board.GenerateEgg(at.Candy, GoodBug))
            {
                FromTop = [FromTopKind.One(FromTopId.GoodEgg) with { Pieces = FromTopKind.Counter.First }],
            },
            new(LevelId.BadEgg, "negative-egg", at => at.Board.GenerateEgg(at.Candy, BadBug)) { Written = BadBug },
        ],
    };

    /// <summary>
    /// Eggs go in as they are made and come out at their first hit, not when they hatch.
    /// </summary>
    public List<SceneObject> eggContainer = [];

    /// <param name="type">0 a bad bug's egg, else a good one's.</param>
    public void GenerateEgg(SceneObject Candy, int type)
    {
        var isGood = type != BadBug;
        Remember(Candy, CreatureType, isGood ? GoodBug : BadBug);
        Remember(Candy, Damage, 0);
        var look = isGood ? "Angle" : "Devil";
        ShowOwnPicture(Candy, false);
        AddPart(Candy, "Popups/" + look, look, Vector3.Zero);
        Candy.Name += isGood ? ",eggP" : ",eggN";
        Candy.SetKind(ObjectKind.Egg);
        eggContainer.Add(Candy);
    }

    /// <summary>The second hit lets a bug out.</summary>
    public void case19(BlockManager b, SceneObject _Candy)
    {
        // A missing type counts as a bad bug, a missing count as 0. So the first hit gives 1 and
        // cracks the egg, and the next gives 2 and hatches it.
        var (type, damage) = (_Candy.CountOf(CreatureType) ?? BadBug, (_Candy.CountOf(Damage) ?? 0) + 1);
        _Candy.SetCount(Damage, damage);
        affectedEggInThisMove.AddOnce(_Candy);
        var sounds = GamePlaySounds.instance;
        if (damage > 1)
        {
            if (type == GoodBug) StartClip(sounds.goodEggFullRemove, limit: true);
            _Candy.Name = _Candy.PlainName();
            foreach (var part in _Candy.Children) Destroy(part);
            GenerateBug(_Candy, type, true);
            return;
        }

        eggContainer.Remove(_Candy);
        // A bad bug's egg stops here: its first hit is counted, but has no sound and no change of
        // look.
        if (type != GoodBug || _Candy.Find("Angle") is not { } egg) return;
        StartClip(sounds.goodEggUpPartRemove, limit: true);
        egg.ShowPart("eggFull", false);
        egg.ShowPart("eggHalf", true);
        if (egg.Find("positive-egg shell") is not { } shell) return;
        // Once it hangs on the board's own object, the shell is no longer among the children that
        // a second hit destroys.
        shell.SetParent(Object);
        shell.SetActive(true);
        shell.DoMove(shell.Position + new Vector3(0.4f, 0.8f, 0), 0.5f);
        shell.DoScale(0, 0.5f).SetEase(Ease.InSine);
        Destroy(shell, 0.6f);
    }
}
