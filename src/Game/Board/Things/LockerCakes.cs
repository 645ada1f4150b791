using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Locker cakes are opened by one hit and collected by the next.</summary>
public sealed class LockerCakes : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | BlocksIceBags
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | BlocksCandyBags | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        Hit = AtOnce((board, hit) => board.LockerCakes.case53(hit.Cell, hit.Candy, false)),
        HitBeside = AtOnce((board, hit) => board.LockerCakes.case53(hit.Cell, hit.Candy, true)),
        Forms = [new(LevelId.LockerCake, "lockerCake", at => at.Board.LockerCakes.GenerateLockerObject(at.Candy))],
        Orders =
        [
            new(OrderId.LockerCake, "Obj_LockerCake", board => ref board.LockerCakes.LockerCakeCounter, board => ref board.LockerCakes.LockerCakeTxt)
            {
                RocketsSeek = ObjectKind.OpenedLockerCake,
                Placed = level => level.CountThings(LevelId.LockerCake),
            },
        ],
    };

    internal static Thing OpenedRow => new(Swappable | MatchedAfterSwap | PlainForBlasts | TakenByBlasts
        | ClearedByTwoBombs | HitOnItsCell | HitAcrossStick | HitUnderCovers | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.LockerCakes.case54(hit.Cell, hit.Candy)),
    };

    private const string Look = "Locker_Cake";

    /// <summary>Only the first few of a move are heard.</summary>
    [PerMove]
    private int cakeBoxCnt, cakecollectCnt;

    private int LockerCakeCounter;
    private TextView? LockerCakeTxt;

    private void GenerateLockerObject(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/LockerCake", Look, Vector3.Zero);
        Candy.Name += ",Locker";
        Candy.SetKind(ObjectKind.LockerCake);
    }

    /// <summary>The first hit opens the box.</summary>
    private void case53(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch)
    {
        _Candy.SetKind(ObjectKind.OpenedLockerCake);
        AddPoints(fromAdjecentMatch ? 150 : 300, b);
        if (++cakeBoxCnt <= 2) StartClip(GamePlaySounds.instance.cake_box_break_Sound);
        var look = _Candy.Find(Look);
        if (look == null) return;
        if (look.Get<Visual>() is { } box) box.Enabled = false;
        foreach (var part in (string[])["locker_object", "Cake"]) look.ShowPart(part, true);
    }

    /// <summary>The second one takes the cake.</summary>
    private void case54(BlockManager b, SceneObject _Candy)
    {
        AddPoints(500, b);
        if (IsOrdered(OrderId.LockerCake))
        {
            LockerCakeCounter++;
            StartRoutine(LockerCakeAnim(b, _Candy));
        }

        ClearCell(b, _Candy, shrinks: false);
    }

    /// <summary>The cake jumps out of its box and flies to its goal.</summary>
    private IEnumerator<Wait> LockerCakeAnim(BlockManager b, SceneObject _Candy)
    {
        var cake = _Candy.Find(Look);
        if (cake == null || IconOf(OrderId.LockerCake) is not { } icon) yield break;
        cake.SetParent(Object);
        cake.SetLayer(FlightLayer, withChildren: true);
        cake.Name = "flying cake";
        cake.Position = b._Block.Position - new Vector3(0, 0, 3);
        if (++cakecollectCnt <= 3) StartClip(GamePlaySounds.instance.cake_Collect);
        cake.DoMoveY(cake.Position.Y + 0.3f, 0.2f).SetEase(Ease.OutSine);
        cake.DoScale(1.3f, 0.2f).SetEase(Ease.OutSine).OnComplete(() =>
        {
            var place = Board.GoalFlights.NextInLine();
            cake.DoScale(1, 0.7f).SetDelay(place * 0.02f).SetEase(Ease.Linear);
            cake.DoPath(GoalFlights.BentPath(cake, icon, 0.38f), 0.7f).SetDelay(place * 0.05f).SetEase(Ease.OutSine)
                .OnComplete(() => DestroyAndCollectAnim(new collectCandyComplete(cake, icon, null, 0)));
        });
    }

    /// <summary>A locker cake is gone as soon as it lands.</summary>
    private void DestroyAndCollectAnim(collectCandyComplete ccc)
    {
        Board.GoalFlights.ShowArrival(ccc, "grow");
        Destroy(ccc.candySmall);
    }
}
