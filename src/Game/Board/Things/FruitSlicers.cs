using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Slicers never move. Pineapples fall and are swapped like sweets, and cannot be matched. One that comes to stand on
/// top of a slicer is cut, and flies to its goal on a dish.
/// </summary>
public sealed class FruitSlicers : ThingOnBoard
{
    private const Trait Traits =
        HammerProof
        | TakenByBlasts
        | Stays
        | Heavy
        | BlocksIceBags
        | BlocksCandyBags
        | KeepsWebsOff
        | KeepsFrogsOff
        | KeepsStonesOff;

    internal static ThingRules Row => new(Traits)
    {
        Forms = [new(LevelId.FruitSlicer, "box_pack", at => at.Board.FruitSlicers.MakeSlicer(at.Piece))],
    };

    private const Trait PineappleTraits =
        HammerProof | Swappable | MatchedAfterSwap | NotInHints | KeepsFrogsOff | KeepsStonesOff;

    internal static ThingRules PineappleRow => new(PineappleTraits)
    {
        Hit = Clears((_, _) => { }),
        Forms =
        [
            new(LevelId.Pineapple, "pineApple", at => at.Board.FruitSlicers.MakePineapple(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Pineapple)],
            },
        ],
        Orders =
        [
            new(OrderId.Pineapple, "Obj_Pineapple", board => board.FruitSlicers.collectedPineapples)
            {
                HintsSeek = PieceKind.Pineapple,
                Refill = board => board.FruitSlicers.pineapplesOnBoard.Count == 0 ? board.FromTopRules.RuleOf(FromTopId.Pineapple) : null,
            },
        ],
    };

    /// <summary>The figures of both, below their pieces.</summary>
    private const string SlicerLook = "fruitSlicer",
        PineappleLook = "pineApple";

    private readonly List<SceneObject> pineapplesOnBoard = [];

    /// <summary>Those that stand on a slicer, and are cut with the next fall.</summary>
    private readonly List<SceneObject> pineapplesToCut = [];

    /// <summary>Each dish of a move waits a little longer than the one before, so that they don't fly as one.</summary>
    [PerMove]
    private int dishesSentInMove;

    private readonly OrderTally collectedPineapples = new();

    private void MakeSlicer(SceneObject piece)
    {
        Dress(piece, "GamePlay/box_pack", SlicerLook, Vector3.Zero);
        piece.Name += ",FruitSlicer";
        piece.SetKind(PieceKind.FruitSlicer);
    }

    private void MakePineapple(SceneObject piece)
    {
        Dress(piece, "GamePlay/pineApple", PineappleLook, Vector3.Zero);
        piece.Name += ",PineApple";
        piece.SetKind(PieceKind.Pineapple);
        pineapplesOnBoard.Add(piece);
        LoadSoundSet("PineAppleSounds");
    }

    /// <summary>
    /// Whether a cell holds a pineapple that reaches a slicer if it keeps to its column. Nothing may push it aside.
    /// </summary>
    public bool IsAboveItsSlicer(Cell cell) =>
        HoldsKind(cell, PieceKind.Pineapple)
        && Grid.Column(cell.Column).Skip(cell.Row + 1).Any(below => HoldsKind(below, PieceKind.FruitSlicer));

    internal void FindReady() => NoteReady(pineapplesOnBoard, pineapplesToCut, StandsOnSlicer);

    private bool StandsOnSlicer(SceneObject pineapple) =>
        FindCell(pineapple) is { IsPlayable: true, Down: { } below } && HoldsKind(below, PieceKind.FruitSlicer);

    internal IEnumerator<Wait> Collect()
    {
        if (pineapplesToCut.Count == 0)
            yield break;
        var isAnyCut = false;
        foreach (var pineapple in pineapplesToCut)
        {
            pineapplesOnBoard.Remove(pineapple);
            if (pineapple == null || FindCell(pineapple) is not { } cell)
                continue;
            isAnyCut = true;
            StartRoutine(CutPineapple(cell));
        }

        pineapplesToCut.Clear();
        if (isAnyCut)
            yield return Wait.Seconds(0.85f);
    }

    /// <summary>The slicer below cuts it, and it flies to its goal on a dish.</summary>
    private IEnumerator<Wait> CutPineapple(Cell cell)
    {
        var below = cell.Down!;
        DropInto(below, cell);
        Trigger(below.Piece, SlicerLook, "cut");
        StartClip(GetSound("PineAppleSounds", "cake_goes_into_cage"));
        collectedPineapples.Count++;
        AddPoints(1500);
        StartRoutine(Board.HitAsMatched(new PieceHit(cell, cell.Piece!)));
        yield return Wait.Seconds(0.3f);
        StartClip(GetSound("PineAppleSounds", "cake_comes_out"), 0.3f);
        if (IconOf(OrderId.Pineapple) is { } icon)
        {
            yield return Wait.Seconds(0.5f);
            ServePineapple(below, icon);
        }

        Trigger(below.Piece, SlicerLook, "reset");
    }

    /// <summary>It sinks behind the slicer's front; its cell is cleared meanwhile.</summary>
    private void DropInto(Cell slicer, Cell cell)
    {
        const float time = 0.25f;
        if (cell.Piece!.Find(PineappleLook) is not { } pineapple)
            return;
        var place = slicer.Piece!.Position + new Vector3(0, 0, 0.1f);
        pineapple.SetParent(Object);
        pineapple.Position = pineapple.Position with { Z = place.Z };
        pineapple.DoScale(pineapple.LocalScale * 0.7f, time).SetEase(Ease.InQuad);
        pineapple.DoMove(place, time).SetEase(Ease.InQuad).OnComplete(() => Destroy(pineapple));
    }

    private void ServePineapple(Cell slicer, SceneObject icon)
    {
        var dish = Templates.Load("Prefabs/GamePlay/pineAppleDish")?.Spawn(Object);
        if (dish == null)
            return;
        var place = slicer.Tile.Position;
        dish.Position = new Vector3(place.X, place.Y - 0.16f, -1);
        dish.LocalScale = new Vector3(0.5f);
        var aside = slicer.Column <= 4 ? 1 : 0.8f;
        Vector3[] way =
        [
            new(place.X + aside, place.Y + 0.64f, -5),
            new(icon.Position.X, icon.Position.Y - 0.2f, FlightDepth),
        ];
        dish.DoScale(1, 0.35f).SetEase(Ease.OutBounce).OnComplete(() => SendDish(dish, way, icon));
    }

    private void SendDish(SceneObject dish, Vector3[] way, SceneObject icon)
    {
        const float time = 0.8f,
            betweenDishes = 0.07f;
        dishesSentInMove++;
        dish.DoScale(0.5f, time).SetEase(Ease.InSine);
        dish.DoPath(way, time)
            .SetDelay(dishesSentInMove * betweenDishes)
            .SetEase(Ease.InSine)
            .OnComplete(() => CollectDish(dish, icon));
    }

    private void CollectDish(SceneObject dish, SceneObject icon)
    {
        GoalFlights.PulseGoalIcon(icon);
        StartClip(GetSound("PineAppleSounds", "cake_goes_up"));
        Destroy(dish, 0.1f);
    }
}
