using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Slicers cut the pineapples that come to stand on them.</summary>
public sealed class FruitSlicers : ThingOnBoard
{
    internal static Thing Row => new(HammerProof | TakenByBlasts | Stays | Heavy | BlocksIceBags | BlocksCandyBags
        | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms = [new(LevelId.FruitSlicer, "box_pack", at => at.Board.FruitSlicers.GenerateFruitSlicer(at.Candy))],
    };

    internal static Thing PineappleRow => new(HammerProof | Swappable | MatchedAfterSwap | NotInHints | KeepsFrogsOff
        | KeepsStonesOff)
    {
        Hit = Clears((_, _) => { }),
        Forms =
        [
            new(LevelId.Pineapple, "pineApple", at => at.Board.FruitSlicers.GeneratePineApple(at.Candy))
            {
                FromTop = [FromTopKind.One(FromTopId.Pineapple)],
            },
        ],
        Orders =
        [
            new(OrderId.Pineapple, "Obj_Pineapple", board => ref board.FruitSlicers.PineAppleCounter, board => ref board.FruitSlicers.pineAppleTxt)
            {
                HintsSeek = ObjectKind.Pineapple,
                Refill = board => board.FruitSlicers.pineAppleList.Count == 0 ? board.FromTop.RuleOf(FromTopId.Pineapple) : -1,
            },
        ],
    };

    /// <summary>On the board, and those of them that stand on a slicer.</summary>
    private readonly List<SceneObject> pineAppleList = [], pineAppleReadyToGet = [];

    /// <summary>Dishes of one move leave one after the other.</summary>
    [PerMove]
    private int ParachuteCollectSound;

    public int PineAppleCounter;
    private TextView? pineAppleTxt;

    private void GenerateFruitSlicer(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/box_pack", "fruitSlicer", Vector3.Zero);
        Candy.Name += ",FruitSlicer";
        Candy.SetKind(ObjectKind.FruitSlicer);
    }

    private void GeneratePineApple(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/pineApple", "pineApple", Vector3.Zero);
        Candy.Name += ",PineApple";
        Candy.SetKind(ObjectKind.Pineapple);
        pineAppleList.Add(Candy);
        LoadSoundPrefeb("PineAppleSounds");
    }

    /// <summary>A pineapple that will reach a slicer if it keeps to its column.</summary>
    public bool IsAboveItsSlicer(BlockManager cell) => HoldsKind(cell, ObjectKind.Pineapple)
        && Grid.Column(cell._ColumnID).Skip(cell._RowID + 1).Any(below => HoldsKind(below, ObjectKind.FruitSlicer));

    internal void FindReady() => NoteReady(pineAppleList, pineAppleReadyToGet, StandsOnSlicer);

    private bool StandsOnSlicer(SceneObject pineapple) =>
        returnBlockForCandy(pineapple) is { IsPlayable: true, _DownAdjacentBlock: { } below }
        && HoldsKind(below, ObjectKind.FruitSlicer);

    internal IEnumerator<Wait> Collect()
    {
        if (pineAppleReadyToGet.Count == 0) yield break;
        var isAnyCut = false;
        foreach (var pineapple in pineAppleReadyToGet)
        {
            pineAppleList.Remove(pineapple);
            if (pineapple == null || returnBlockForCandy(pineapple) is not { } cell) continue;
            isAnyCut = true;
            StartRoutine(pineAppleCollectAnimation(cell));
        }

        pineAppleReadyToGet.Clear();
        if (isAnyCut) yield return Wait.Seconds(0.85f);
    }

    /// <summary>The slicer below cuts it, and it flies to its goal on a dish.</summary>
    private IEnumerator<Wait> pineAppleCollectAnimation(BlockManager blk)
    {
        const string slicer = "fruitSlicer";
        var below = blk._DownAdjacentBlock!;
        DropInto(below, blk);
        Trigger(below._Candy, slicer, "cut");
        StartClip(getSound("PineAppleSounds", "cake_goes_into_cage"));
        PineAppleCounter++;
        AddPoints(1500, blk);
        StartRoutine(Board.DestroyAsMatched(new ObjectHit(blk, blk._Candy!)));
        yield return Wait.Seconds(0.3f);
        StartClip(getSound("PineAppleSounds", "cake_comes_out"), 0.3f);
        if (IconOf(OrderId.Pineapple) is { } icon)
        {
            yield return Wait.Seconds(0.5f);
            ServePineapple(below, icon);
        }

        Trigger(below._Candy, slicer, "reset");
    }

    /// <summary>It sinks behind the slicer's front; its cell is cleared meanwhile.</summary>
    private void DropInto(BlockManager slicer, BlockManager cell)
    {
        const float time = 0.25f;
        if (cell._Candy!.Find("pineApple") is not { } pineapple) return;
        var place = slicer._Candy!.Position + new Vector3(0, 0, 0.1f);
        pineapple.SetParent(Object);
        pineapple.Position = pineapple.Position with { Z = place.Z };
        pineapple.DoScale(pineapple.LocalScale * 0.7f, time).SetEase(Ease.InQuad);
        pineapple.DoMove(place, time).SetEase(Ease.InQuad).OnComplete(() => Destroy(pineapple));
    }

    private void ServePineapple(BlockManager slicer, SceneObject icon)
    {
        var dish = Templates.Load("Prefabs/GamePlay/pineAppleDish")?.Spawn(Object);
        if (dish == null) return;
        const float time = 0.8f;
        var place = slicer._Block.Position;
        dish.Position = new Vector3(place.X, place.Y - 0.16f, -1);
        dish.LocalScale = new Vector3(0.5f);
        Vector3[] way =
        [
            new(place.X + (slicer._ColumnID <= 4 ? 1 : 0.8f), place.Y + 0.64f, -5), new(icon.Position.X, icon.Position.Y - 0.2f, FlightDepth),
        ];
        dish.DoScale(1, 0.35f).SetEase(Ease.OutBounce).OnComplete(() =>
        {
            dish.DoScale(0.5f, time).SetEase(Ease.InSine);
            dish.DoPath(way, time).SetDelay(++ParachuteCollectSound * 0.07f).SetEase(Ease.InSine).OnComplete(() =>
            {
                Board.GoalFlights.objectiveHitAnim(icon);
                StartClip(getSound("PineAppleSounds", "cake_goes_up"));
                Destroy(dish, 0.1f);
            });
        });
    }
}
