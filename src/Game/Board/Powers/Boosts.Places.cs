/*
 * Goes through the wanted choices in PlaceBoosts while the board is held busy, and takes for each
 * first one from the stock, then the free ones. Both ways meet in Place, which counts the use and
 * hands over to the boost itself. They share seenAt, which they push forward after a boost so that
 * the next one waits. CanPlace has to be asked right before a boost is taken, because the board
 * can change during the waits. The routines below it turn plain sweets into specials or add moves.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Puts the boosts onto the board, one after the other. One from the player's stock leaves it only as it is placed.
/// </summary>
public sealed partial class Boosts
{
    /// <summary>
    /// Only PlaceMoves reads this, and only when no gift box shows the moves.
    /// </summary>
    private const int MovesOfBoost = 3;

    /// <summary>Each boost is seen for so long before the next one comes.</summary>
    private const float TimeToSee = 0.5f;

    /// <summary>The game time at which the latest boost has been seen.</summary>
    private float seenAt;

    /// <summary>
    /// A choice that still waits for room keeps its flags and sets AreBoostsPending.
    /// </summary>
    internal IEnumerator<Wait> PlaceBoosts()
    {
        // Held across all waits below, and released when the routine ends, even by an exception.
        using var hold = Board.Busy.For("boosts");
        yield return Wait.Seconds(Board.HasLesson ? 2 : 1);
        // Clears what an earlier run left, so that the first boost need not wait.
        seenAt = 0;
        // FindAll collects the wanted ones first, so clearing a choice in the loop does not
        // disturb the enumeration.
        foreach (var choice in LevelController.Instance!.OfferedBoosts.FindAll(power => power.IsWanted))
        {
            var boost = BoostOf(choice.PowerId);
            while (Clock.Now < seenAt)
                yield return Wait.Frame;
            if (choice.IsChosen && CanPlace(boost) && UserProfile.Instance.GetPowerCount(choice.PowerId) > 0)
                yield return StartRoutine(PlaceFromStock(choice));

            while (choice.IsFree && CanPlace(boost))
            {
                // One step per pass, either a frame or a boost, so CanPlace is asked again after
                // both. If the last boost was done at 10.0, frames pass until 10.5.
                if (Clock.Now < seenAt)
                    yield return Wait.Frame;
                else
                    yield return StartRoutine(PlaceFree(choice));
            }

            // What can't wait stays in the stock.
            if (!boost.WaitsForPlace || CanPlace(boost))
            {
                choice.Unchoose();
                choice.ForgetFree();
            }

            // Read after the clearing above. The |= keeps what an earlier choice has set when a
            // later one is done.
            AreBoostsPending |= choice.IsWanted;
        }

        yield return Wait.Seconds(0.1f);
    }

    private IEnumerator<Wait> PlaceFromStock(PowerChoice choice)
    {
        var profile = UserProfile.Instance;
        choice.Unchoose();
        // The stock goes down before the placing starts, so the count is already right during its
        // animation.
        profile.SetPowerCount(choice.PowerId, profile.GetPowerCount(choice.PowerId) - 1, isPowerUsed: true);
        yield return StartRoutine(Place(choice.PowerId, isGift: false));
        seenAt = Clock.Now + TimeToSee;
    }

    /// <summary>Places one that the player has got for a clip.</summary>
    private IEnumerator<Wait> PlaceFree(PowerChoice choice)
    {
        choice.TakeFree();
        LevelController.Instance!.NoteVideoHelp();
        yield return StartRoutine(Place(choice.PowerId, isGift: true));
        seenAt = Clock.Now + TimeToSee;
    }

    private static Boost BoostOf(int id) =>
        Power.Of(id)?.Boost ?? throw new ArgumentOutOfRangeException(nameof(id), id, "is no boost");

    /// <summary>
    /// Not an iterator itself: the use is counted as soon as this is called, before the returned
    /// routine takes its first step.
    /// </summary>
    private IEnumerator<Wait> Place(int id, bool isGift)
    {
        var boost = BoostOf(id);
        if (boost.IsCounted)
            UserProfile.Instance.CountUse(id);
        return boost.Place(Board, isGift);
    }

    /// <summary>
    /// Also turns false once IsUndecided does, which ends the loop over free boosts; a boost that
    /// waits for its place then stays wanted.
    /// </summary>
    private bool CanPlace(Boost boost) => IsUndecided && boost.Fits(Board);

    // ---- The boosts ----

    /// <summary>A free boost comes out of a gift box. This waits until the box is gone.</summary>
    /// <param name="show">What the box does with it.</param>
    private static IEnumerator<Wait> Unpack(Func<RewardBoxWindow, IEnumerator<Wait>> show)
    {
        // Without a box there is nothing to wait for, and the caller goes on at once.
        if (RewardBoxWindow.Open() is not { } box)
            yield break;
        // Runs on the box and is not awaited here. The variable box is never set again, so the
        // loop below relies on a window that is gone comparing equal to null.
        box.StartRoutine(show(box));
        while (box != null)
            yield return Wait.Frame;
    }

    internal IEnumerator<Wait> PlaceColourBomb(bool isGift)
    {
        // Needs at least one plain sweet. The cell is picked before the box opens, since the box
        // has to know its target.
        var cell = Chance.Pick(Grid.GetPlainSweetCells());
        // What flies out of its gift box is there as it lands.
        if (isGift)
            yield return StartRoutine(Unpack(box => box.ShowPowerReward(GameRewardType.Rainbow, cell.Tile, false)));
        else
        {
            StartRoutine(Board.Spotlight.DimDeeply(1));
            ParticleSpawner.ParticlePool.Spawn(
                "boost_generate_rainbow",
                position: cell.Tile.Position - new Vector3(0, 0, 6)
            );
            yield return Wait.Seconds(1);
        }

        yield return StartRoutine(MakeBoost(cell, SpecialType.ColourBomb, SpecialType.Line));
    }

    internal IEnumerator<Wait> PlaceMoves(bool isGift)
    {
        if (isGift && Templates.Exists("UIScreeens/RewardsCommonPopup"))
        {
            yield return StartRoutine(Unpack(box => box.ShowMoves()));
            yield break;
        }

        yield return StartRoutine(LevelScreen.Instance!.CreditExtraMoves(MovesOfBoost));
    }

    internal IEnumerator<Wait> PlaceBombAndStripe(bool isGift)
    {
        // Throws if there is no pair. It is looked up once, so the box, the bomb and the stripe
        // all use the same two cells.
        var pair = FindPair()!.Value;
        if (isGift)
            yield return StartRoutine(
                Unpack(box => box.ShowPowerReward(GameRewardType.BombStripe, pair.Bomb.Tile, false))
            );
        else
            StartRoutine(Board.Spotlight.DimDeeply(1));
        yield return StartRoutine(PlaceOneOfPair(pair.Bomb, SpecialType.Wrapper, SpecialType.LShape));
        yield return StartRoutine(PlaceOneOfPair(pair.Stripe, SpecialType.StripeUp, SpecialType.Line));
        Board.Spotlight.LightUp();
        yield return Wait.Seconds(0.3f);
        // Comes only after both specials stand, so that nothing falls between the first and the
        // second.
        yield return StartRoutine(LetPiecesFall(finishMove: false));
    }

    private IEnumerator<Wait> PlaceOneOfPair(Cell cell, int special, string shape)
    {
        ParticleSpawner.ParticlePool.Spawn("boost_generate_bomb", position: cell.Tile.Position - new Vector3(0, 0, 6));
        yield return Wait.Seconds(0.2f);
        yield return StartRoutine(MakeBoost(cell, special, shape));
        Board.Unsettled.AddLanded(cell);
    }

    /// <summary>
    /// The clip starts and the colour is read at the call, so the cell must hold a piece by then.
    /// </summary>
    private IEnumerator<Wait> MakeBoost(Cell cell, int special, string shape)
    {
        StartClip(BoardClips.Instance.BoostPlaced);
        return Board.Specials.TurnIntoSpecial(cell, special, colour: cell.Piece!.Colour(), shape: shape, atStart: true);
    }

    /// <summary>Two plain sweets that can be swapped, from the lowest row that has some.</summary>
    internal (Cell Bomb, Cell Stripe)? FindPair()
    {
        var fromBelow = Grid.Rows.AsEnumerable().Reverse().SelectMany(row => row);
        foreach (var cell in fromBelow.Where(HoldsPlainSweet))
        {
            // The order decides: with plain sweets to the right and above, the right one becomes
            // the stripe. At an edge a neighbour is null. The one above may lie in the next row,
            // so a pair can span two rows.
            Cell?[] neighbours = [cell.Right, cell.Left, cell.Up, cell.Down];
            foreach (var next in neighbours)
                if (next is not null && HoldsPlainSweet(next) && !HintFinder.IsStickBetween(cell, next))
                    return (cell, next);
        }

        return null;
    }
}
