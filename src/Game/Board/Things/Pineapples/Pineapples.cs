using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Pineapples fall and are swapped like sweets, and cannot be matched. One that comes to stand on top of one of the
/// <see cref="FruitSlicers"/> is cut, and flies to its goal on a dish.
/// </summary>
public sealed class Pineapples : BoardThing
{
    private PineappleDishes PineappleDishes => field ??= Create<PineappleDishes>();

    /// <summary>The figure below the piece.</summary>
    private const string FigureName = "pineApple";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForPineapple = 1500;

    /// <summary>Seconds until a pineapple is cut, and then until its dish sets out.</summary>
    private const float TimeToCut = 0.3f,
        UntilServed = 0.5f;

    private readonly List<SceneObject> pineapplesOnBoard = [];

    /// <summary>Pineapples that stand on a slicer. They are cut in the same step.</summary>
    private readonly List<SceneObject> pineapplesToCut = [];

    private readonly OrderTally collectedPineapples = new();

    /// <summary>The rule that brings the next pineapple from the top, once the board has none.</summary>
    private FromTopRule? FindNextRule() =>
        pineapplesOnBoard.Count == 0 ? Board.FromTopRules.RuleOf(FromTopId.Pineapple) : null;

    private void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/pineApple", FigureName, Vector3.Zero);
        piece.PreventSweetMatches("PineApple");
        piece.SetKind(PieceKind.Pineapple);
        pineapplesOnBoard.Add(piece);
        LoadSoundSet("PineAppleSounds");
    }

    /// <summary>
    /// Whether a cell holds a pineapple that reaches a slicer if it keeps to its column. Nothing may push it aside.
    /// </summary>
    public bool IsAboveSlicer(Cell cell) =>
        HoldsKind(cell, PieceKind.Pineapple)
        && Grid.Column(cell.Column).Skip(cell.Row + 1).Any(below => HoldsKind(below, PieceKind.FruitSlicer));

    internal void QueueReady() => ReadyThings.Add(pineapplesOnBoard, pineapplesToCut, IsOnSlicer);

    private bool IsOnSlicer(SceneObject pineapple) =>
        FindCell(pineapple) is { IsPlayable: true, Down: { } below } && HoldsKind(below, PieceKind.FruitSlicer);

    internal IEnumerator<Wait> Collect()
    {
        const float untilAllAreServed = TimeToCut + UntilServed + 0.05f;
        if (pineapplesToCut.Count == 0)
            yield break;
        var isAnyCut = false;
        foreach (var pineapple in pineapplesToCut)
        {
            pineapplesOnBoard.Remove(pineapple);
            if (pineapple == null || FindCell(pineapple) is not { } cell)
                continue;
            isAnyCut = true;
            StartRoutine(Cut(cell));
        }

        pineapplesToCut.Clear();
        if (isAnyCut)
            yield return Wait.Seconds(untilAllAreServed);
    }

    /// <summary>The slicer below cuts the pineapple on a cell, which flies to its goal on a dish.</summary>
    private IEnumerator<Wait> Cut(Cell cell)
    {
        const float untilDishIsHeard = 0.3f;
        var below = cell.Down!;
        var slicer = below.Piece!;
        DropInto(slicer, cell.Piece!);
        TriggerAnimation(slicer, FruitSlicers.FigureName, "cut");
        PlaySound(GetSound("PineAppleSounds", "cake_goes_into_cage"));
        collectedPineapples.Count++;
        AddPoints(PointsForPineapple);
        StartRoutine(Board.HitAsMatched(new PieceHit(cell, cell.Piece!)));
        yield return Wait.Seconds(TimeToCut);

        PlaySound(GetSound("PineAppleSounds", "cake_comes_out"), untilDishIsHeard);
        if (IconOf(OrderId.Pineapple) is { } icon)
        {
            yield return Wait.Seconds(UntilServed);
            PineappleDishes.Serve(below, icon);
        }

        TriggerAnimation(slicer, FruitSlicers.FigureName, "reset");
    }

    /// <summary>The pineapple sinks behind the slicer's front. Its cell is cleared meanwhile.</summary>
    private void DropInto(SceneObject slicer, SceneObject piece)
    {
        const float time = 0.25f;
        if (piece.Find(FigureName) is not { } pineapple)
            return;
        var place = slicer.Position + new Vector3(0, 0, 0.1f);
        pineapple.SetParent(Object);
        pineapple.Position = pineapple.Position with { Z = place.Z };
        pineapple.DoScale(pineapple.LocalScale * 0.7f, time).SetEase(Ease.InQuad);
        pineapple.DoMove(place, time).SetEase(Ease.InQuad).OnComplete(() => Destroy(pineapple));
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits = HammerProof | Swappable | MatchedAfterSwap | NotInHints | BlocksFrogs | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = ClearOnly,
        Forms =
        [
            new(LevelId.Pineapple, "pineApple", at => at.Board.Pineapples.Make(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Pineapple)],
            },
        ],
        Orders =
        [
            new(OrderId.Pineapple, "Obj_Pineapple", board => board.Pineapples.collectedPineapples)
            {
                HintTargetKind = PieceKind.Pineapple,
                FindRefillRule = board => board.Pineapples.FindNextRule(),
            },
        ],
    };
}
