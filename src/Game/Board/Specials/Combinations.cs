using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Does what two specials do when they are swapped.</summary>
public sealed partial class Combinations : PartOfBoard
{
    private static readonly KindSet Stripes = new(ObjectKind.StripeUp, ObjectKind.StripeSide);

    /// <summary>Which pair does what, in either order. No pair stands in two rows.</summary>
    private static readonly (KindSet One, KindSet Other, Func<GamePlay, Swap, IEnumerator<Wait>> Play)[] Pairs =
    [
        (Stripes, Stripes, (board, swap) => board.Combinations.StripeWithStripe(swap)),
        (new(ObjectKind.Wrapper), new(ObjectKind.Wrapper), (board, swap) => board.Combinations.WrapperWithWrapper(swap)),
        (Stripes, new(ObjectKind.Wrapper), (board, swap) => board.Combinations.StripeWithWrapper(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.ColourBomb), (board, swap) => board.Combinations.BombWithBomb(swap)),
        (new(ObjectKind.ColourBomb), KindSet.Of(Trait.BombPartner), (board, swap) => board.Combinations.BombWithCandy(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.Wrapper), (board, swap) => board.Combinations.BombWithWrapper(swap)),
        (new(ObjectKind.FreezeBlast),
            new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.WrapperPlus),
            (board, swap) => board.Combinations.FreezeWithBlast(swap)),
        (new(ObjectKind.FreezeBlast), new(ObjectKind.ColourBomb), (board, swap) => board.Combinations.FreezeWithBomb(swap)),
        (new(ObjectKind.FreezeBlast), new(ObjectKind.FreezeBlast), (board, swap) => board.Combinations.FreezeWithFreeze(swap)),
        (new(ObjectKind.Special),
            new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.ColourBomb, ObjectKind.Special),
            (board, swap) => board.Combinations.SpecialWithPower(swap)),
        (new(ObjectKind.WrapperPlus),
            new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.WrapperPlus),
            (board, swap) => board.Combinations.WrapperPlusWithBlast(swap)),
        (new(ObjectKind.RocketSquare), Stripes, (board, swap) => board.Combinations.RocketsWithStripe(swap)),
        (new(ObjectKind.RocketSquare), new(ObjectKind.Wrapper), (board, swap) => board.Combinations.RocketsWithWrapper(swap)),
        (new(ObjectKind.RocketSquare), new(ObjectKind.WrapperPlus), (board, swap) => board.Combinations.RocketsWithWrapperPlus(swap)),
        (new(ObjectKind.RocketSquare), new(ObjectKind.RocketSquare), (board, swap) => board.Combinations.RocketsWithRockets(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.WrapperPlus), (board, swap) => board.Combinations.BombWithWrapperPlus(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.RocketSquare), (board, swap) => board.Combinations.BombWithRockets(swap)),
        (new(ObjectKind.ColourBomb), Stripes, (board, swap) => board.Combinations.BombWithStripe(swap)),
        (BlastKinds, KindSet.Of(Trait.PlainForBlasts), (board, swap) => board.MatchResolver.BlastWithPlain(swap)),
    ];

    internal static Func<GamePlay, Swap, IEnumerator<Wait>>? FindCombination(Swap swap)
    {
        var (first, second) = (swap.FirstBlockTag, swap.SecondBlockTag);
        foreach (var (one, other, play) in Pairs)
            if ((one.Has(first) && other.Has(second)) || (one.Has(second) && other.Has(first))) return play;
        return null;
    }

    [PerStep]
    internal bool isFromTwoRainbow;

    /// <summary>The level's character cheers, the points count, and the swap is never undone.</summary>
    private void BeginCombination(Swap swap, int score)
    {
        if (Girl_Character.instance != null) Girl_Character.instance.OnPowerCombination();
        if (score > 0) AddPoints(score, swap.Start);
        swap.Consume();
    }

    /// <summary>A special swells and trembles before it goes off.</summary>
    private void SwellUp(SceneObject candy, float time)
    {
        StartClip(GamePlaySounds.instance.power_combo_shake);
        Tween.ScaleTo(candy, new TweenArgs { X = 2, Y = 2, Time = time, Ease = Ease.OutCirc });
        Tween.ShakePosition(candy,
            new TweenArgs { X = 0.15f, Y = 0.15f, Delay = 0.1f, Speed = 0.3f, Ease = Ease.OutCirc });
    }

    /// <summary>A copy swells above the dimmed board.</summary>
    private IEnumerator<Wait> ShowEnlarged(SceneObject special)
    {
        var copy = EnlargedStripe(special);
        yield return Wait.Seconds(0.2f);
        StartRoutine(Board.Spotlight.DimForCombination());
        SwellUp(copy, 0.2f);
        yield return Wait.Seconds(0.6f);
        Destroy(copy);
    }

    /// <summary>A copy of the stripe that is seen above the darkness.</summary>
    private SceneObject EnlargedStripe(SceneObject stripe)
    {
        var copy = stripe.Copy(Object, keepWorldTransform: true);
        copy.SetLayer(AboveDarkness, true);
        copy.Position = stripe.Position - new Vector3(0, 0, 0.1f);
        return copy;
    }

    /// <summary>Clears cells as a blast does: what stands beside them is not hit.</summary>
    private IEnumerator<Wait> Blast(List<BlockManager> cells, int matchFromSwiped)
    {
        Board.addToMatchedBlock(cells, matchFromSwiped: matchFromSwiped);
        yield return StartRoutine(Board.UpdateMatchBlocks());
    }
}
