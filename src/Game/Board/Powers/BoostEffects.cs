using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What each boost puts onto the board. One that the player has got for a clip comes out of a gift box.
/// </summary>
public sealed class BoostEffects : BoardPart
{
    /// <summary>
    /// Texts of the boost say this number, too: txt_boost8 and txt_pwrPurchseTitle8. So does its picture, "power-8".
    /// For levels against the clock there are txt_boost8Seconds and "power-8-seconds". The same pictures show the moves
    /// of a clip (<see cref="RescueMoves.ForClip"/>), and "power-8" shows the three moves of a <see cref="Crown"/>.
    /// </summary>
    internal const int MovesOfBoost = 3;

    /// <summary>Sparkles where a boost appears lie so far in front of its cell.</summary>
    private const float SparkleDistance = 6;

    internal IEnumerator<Wait> PlaceColourBomb(bool isGift)
    {
        const float sparkleTime = 1;

        var cell = Chance.Pick(Grid.GetPlainSweetCells());
        if (isGift)
            yield return StartRoutine(Unpack(box => ShowPower(box, GameRewardType.Rainbow, cell)));
        else
        {
            StartRoutine(Board.Dimming.DimDeeply(hold: 1));
            ShowSparkle("boost_generate_rainbow", cell);
            yield return Wait.Seconds(sparkleTime);
        }

        yield return StartRoutine(MakeSpecial(cell, SpecialType.ColourBomb));
    }

    internal IEnumerator<Wait> PlaceMoves(bool isGift)
    {
        // The box adds these moves itself, so without one they would be lost. Other boosts come in any case.
        var comesInBox = isGift && RewardBoxWindow.IsInEdition;
        if (comesInBox)
            yield return StartRoutine(Unpack(box => new LevelRewardBox(box).ShowMoves(MovesOfBoost)));
        else
            yield return StartRoutine(LevelScreen.Instance!.MovesBadge.ShowAndCredit(MovesOfBoost));
    }

    internal IEnumerator<Wait> PlaceBombAndStripe(bool isGift)
    {
        const float timeToSeePair = 0.3f;

        if (FindPair() is not var (bomb, stripe))
            yield break;
        if (isGift)
            yield return StartRoutine(Unpack(box => ShowPower(box, GameRewardType.BombStripe, bomb)));
        else
            StartRoutine(Board.Dimming.DimDeeply(hold: 1));

        yield return StartRoutine(PlaceOneOfPair(bomb, SpecialType.Wrapper));
        yield return StartRoutine(PlaceOneOfPair(stripe, SpecialType.StripeUp));
        Board.Dimming.LightUp();
        yield return Wait.Seconds(timeToSeePair);
        yield return StartRoutine(LetPiecesFall(finishMove: false));
    }

    /// <summary>Two plain sweets that can be swapped, from the lowest row that has some.</summary>
    internal (Cell Bomb, Cell Stripe)? FindPair()
    {
        var fromBelow = Grid.Rows.AsEnumerable().Reverse().SelectMany(row => row);
        foreach (var cell in fromBelow.Where(HoldsPlainSweet))
        {
            Cell?[] neighbours = [cell.Right, cell.Left, cell.Up, cell.Down];
            foreach (var next in neighbours)
                if (next is not null && HoldsPlainSweet(next) && !Sticks.AnyBetween(cell, next))
                    return (cell, next);
        }

        return null;
    }

    private IEnumerator<Wait> PlaceOneOfPair(Cell cell, int special)
    {
        const float sparkleTime = 0.2f;

        ShowSparkle("boost_generate_bomb", cell);
        yield return Wait.Seconds(sparkleTime);
        yield return StartRoutine(MakeSpecial(cell, special));
        Board.Unsettled.AddLanded(cell);
    }

    private IEnumerator<Wait> MakeSpecial(Cell cell, int special)
    {
        PlaySound(BoardClips.Instance.BoostPlaced);
        return Board.Specials.TurnIntoSpecial(
            cell,
            special,
            colour: cell.Piece!.Colour(),
            origin: SpecialOrigin.LevelStart
        );
    }

    private static void ShowSparkle(string effect, Cell cell)
    {
        var place = cell.Tile.Position - new Vector3(0, 0, SparkleDistance);
        ParticleSpawner.ParticlePool.Spawn(effect, position: place);
    }

    // ---- The gift box ----

    /// <summary>Opens a gift box, and waits until it is gone.</summary>
    /// <param name="show">What the box does with its gift.</param>
    private static IEnumerator<Wait> Unpack(Func<RewardBoxWindow, IEnumerator<Wait>> show)
    {
        if (RewardBoxWindow.Open() is not { } box)
            yield break;
        box.StartRoutine(show(box));
        while (box != null)
            yield return Wait.Frame;
    }

    /// <summary>The power flies out of the box to its cell.</summary>
    private static IEnumerator<Wait> ShowPower(RewardBoxWindow box, GameRewardType power, Cell cell) =>
        new LevelRewardBox(box).ShowPower(power, cell.Tile, landsOnCorner: false);
}
