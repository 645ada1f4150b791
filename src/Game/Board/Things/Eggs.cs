using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Eggs of good and bad bugs. The second hit lets the bug out.</summary>
public sealed class Eggs : ThingOnBoard
{
    internal static Thing Row => new(HammerProof | Swappable | MatchedAfterSwap | PlainForBlasts | TakenByBlasts | HitOnItsCell
        | HitAcrossStick | RocketObstacle | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Eggs.case19(hit.Cell, hit.Candy)),
        Forms =
        [
            new(LevelId.GoodEgg, "positive-egg", at => at.Board.Eggs.GenerateEgg(at.Candy, Creatures.GoodBug))
            {
                FromTop = [FromTopKind.One(FromTopId.GoodEgg) with { Pieces = FromTopKind.Counter.First }],
            },
            new(LevelId.BadEgg, "negative-egg", at => at.Board.Eggs.GenerateEgg(at.Candy, Creatures.BadBug)) { Written = Creatures.BadBug },
        ],
    };

    private readonly List<SceneObject> eggContainer = [];

    /// <param name="type">0 a bad bug's egg, else a good one's.</param>
    private void GenerateEgg(SceneObject Candy, int type)
    {
        var isGood = type != Creatures.BadBug;
        Remember(Candy, Creatures.CreatureType, isGood ? Creatures.GoodBug : Creatures.BadBug);
        Remember(Candy, Creatures.Damage, 0);
        var look = isGood ? "Angle" : "Devil";
        ShowOwnPicture(Candy, false);
        AddPart(Candy, "Popups/" + look, look, Vector3.Zero);
        Candy.Name += isGood ? ",eggP" : ",eggN";
        Candy.SetKind(ObjectKind.Egg);
        eggContainer.Add(Candy);
    }

    /// <summary>The second hit lets a bug out.</summary>
    private void case19(BlockManager b, SceneObject _Candy)
    {
        var (type, damage) = (_Candy.CountOf(Creatures.CreatureType) ?? Creatures.BadBug, (_Candy.CountOf(Creatures.Damage) ?? 0) + 1);
        _Candy.SetCount(Creatures.Damage, damage);
        Board.Creatures.NoteHit(_Candy);
        var sounds = GamePlaySounds.instance;
        if (damage > 1)
        {
            if (type == Creatures.GoodBug) StartClip(sounds.goodEggFullRemove, limit: true);
            _Candy.Name = _Candy.PlainName();
            foreach (var part in _Candy.Children) Destroy(part);
            Board.Creatures.GenerateBug(_Candy, type, true);
            return;
        }

        eggContainer.Remove(_Candy);
        if (type != Creatures.GoodBug || _Candy.Find("Angle") is not { } egg) return;
        StartClip(sounds.goodEggUpPartRemove, limit: true);
        egg.ShowPart("eggFull", false);
        egg.ShowPart("eggHalf", true);
        if (egg.Find("positive-egg shell") is not { } shell) return;
        shell.SetParent(Object);
        shell.SetActive(true);
        shell.DoMove(shell.Position + new Vector3(0.4f, 0.8f, 0), 0.5f);
        shell.DoScale(0, 0.5f).SetEase(Ease.InSine);
        Destroy(shell, 0.6f);
    }
}
