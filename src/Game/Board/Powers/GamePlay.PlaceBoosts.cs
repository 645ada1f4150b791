/*
 * Works through the boosts of powerDetails while the board is held busy: one from the stock if it
 * was chosen, then the free ones as long as they fit. CanPlace must be true right before Place,
 * which relies on it to have a sweet or a pair to work with. Place picks the routine for the
 * number, and that routine counts the use, shows the effect and changes the board. What found no
 * room keeps its flags and sets shouldCallBoostPowers, on which PlacePendingPowers starts this
 * again after checking the board.
 */
using System.Numerics;
using Pelloria.Engine;
using Field = Pelloria.Game.UserProfile.UpdatedLevelDataField;

namespace Pelloria.Game;

/// <summary>Puts the chosen boosts on the board: those that are paid leave the stock now, each free one comes once.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Only the way without a gift box in PlaceMoves reads this.
    /// </summary>
    private const int MovesOfBoost = 3;

    /// <summary>
    /// PlacePendingPowers starts this by its name in a string, so a new name must be changed there
    /// too.
    /// </summary>
    public IEnumerator<Wait> PlaceSelectedBoostPowers()
    {
        using var hold = Busy.For("boosts");
        yield return Wait.Seconds(helpLevel ? 2 : 1);
        // A copy, because the routine waits many frames inside the loop, and a change to the list
        // itself would break the enumeration.
        foreach (var boost in GameProcess.instance!.powerDetails.ToList())
        {
            var profile = UserProfile.instance;
            if (boost.isUsed && CanPlace(boost.power_id) && profile.GetPowerCount(boost.power_id) > 0)
            {
                // Flag and stock change before the placing is awaited, so nothing that runs
                // meanwhile sees the boost as still to be placed.
                boost.isUsed = false;
                profile.SetPowerCount(boost.power_id, profile.GetPowerCount(boost.power_id) - 1, true);
                yield return StartRoutine(Place(boost.power_id, false));
            }

            // CanPlace is asked again for each one, since the boost before may have used up the
            // last sweet or pair.
            while (boost.isGetFreePower && boost.GetFreePowerCount > 0 && IsUndecided && CanPlace(boost.power_id))
            {
                boost.GetFreePowerCount--;
                GameProcess.instance!.othervideowatched = true;
                yield return StartRoutine(Place(boost.power_id, true));
            }

            // Without a boss the rocket stays in the stock; sweets for the others may come with the next moves.
            var waits = boost.power_id != PowerIds.RocketPop && !CanPlace(boost.power_id);
            // Keeps the flag only if the boost waits. One that was chosen with none in stock, on a
            // board with room, is dropped here.
            boost.isUsed &= waits;
            // With two free pairs and room for one, the loop leaves a count of 1 and no pair: the
            // flag stays, and the second comes later.
            boost.isGetFreePower &= waits && boost.GetFreePowerCount > 0;
            // The |= keeps what an earlier boost has set. PlacePendingPowers clears it before it
            // starts this routine.
            shouldCallBoostPowers |= boost.isUsed || boost.isGetFreePower;
        }

        yield return Wait.Seconds(0.1f);
    }

    /// <summary>
    /// The switch binds tighter than &amp;&amp;, so nothing fits once IsUndecided is false. Unknown
    /// numbers give false, so behind this check the last arm of Place only gets BombPlusStripe.
    /// </summary>
    private bool CanPlace(int boost) => IsUndecided && boost switch
    {
        PowerIds.Rainbow => GetNoramalBlockCounts() > 0,
        PowerIds.PlusThreeMoves => true,
        PowerIds.RocketPop => CanHitBoss,
        PowerIds.BombPlusStripe => FindPair() is not null,
        _ => false,
    };

    /// <param name="boost">Its number.</param>
    /// <param name="isGift">A clip has brought it: it comes out of a box.</param>
    private IEnumerator<Wait> Place(int boost, bool isGift) => boost switch
    {
        PowerIds.Rainbow => PlaceColourBomb(isGift),
        PowerIds.PlusThreeMoves => PlaceMoves(isGift),
        PowerIds.RocketPop => OnRocketPopPower(),
        _ => PlaceBombAndStripe(FindPair()!.Value, isGift),
    };

    private static IEnumerator<Wait> Unpack(Func<RewardsCommonPopup, IEnumerator<Wait>> show)
    {
        if (RewardsCommonPopup.Open() is not { } box) yield break;
        // The routine belongs to the box. The loop below ends when the box compares equal to null,
        // as the variable itself is never set again.
        box.StartRoutine(show(box));
        while (box != null) yield return Wait.Frame;
    }

    private IEnumerator<Wait> PlaceColourBomb(bool isGift)
    {
        // Picked before the box opens, so that the box and the effect use the same cell.
        var cell = Chance.Pick(GetNormalBlocks());
        if (isGift) yield return StartRoutine(Unpack(box => box.StartRewardsAnimationForFreePowers(GameRewardType.Rainbow, cell._Block, false)));
        UserProfile.instance.UpdateLevelField(Field.RainbowPower, 1);
        // Not awaited: it runs alongside the effect during the second below.
        StartRoutine(BlackBgAnimForButterfly1(1));
        ParticleSpawner.ParticlePool.Spawn("boost_generate_rainbow", position: cell._Block.Position - new Vector3(0, 0, 6));
        yield return Wait.Seconds(1);
        yield return StartRoutine(MakeBoost(cell, PowerType.ColourBomb, PowerType.Line));
    }

    private IEnumerator<Wait> PlaceMoves(bool isGift)
    {
        // Stands before the branch, so both ways count the use once.
        UserProfile.instance.UpdateLevelField(Field.ThreeMoves, 1);
        // The path contains the name of the class, so renaming the class changes which template is
        // looked for.
        if (isGift && Templates.Exists("UIScreeens/" + nameof(RewardsCommonPopup)))
        {
            yield return StartRoutine(Unpack(box => box.StartRewardsAnimationForGamePlay(GameRewardType.ThreeMove, null, 0, false)));
            yield break;
        }

        yield return StartRoutine(GamePlayUI.instance!.StartMovesAddAnimation(MovesOfBoost));
    }

    /// <summary>
    /// The pair was found as Place was called, and is not searched again after the box.
    /// </summary>
    private IEnumerator<Wait> PlaceBombAndStripe((BlockManager Bomb, BlockManager Stripe) pair, bool isGift)
    {
        if (isGift) yield return StartRoutine(Unpack(box => box.StartRewardsAnimationForFreePowers(GameRewardType.BombStripe, pair.Bomb._Block, false)));
        UserProfile.instance.UpdateLevelField(Field.BombPlusStripe, 1);
        StartRoutine(BlackBgAnimForButterfly1(1));
        foreach (var (cell, power, shape) in ((BlockManager, int, string)[])
            [(pair.Bomb, PowerType.Wrapper, PowerType.LShape), (pair.Stripe, PowerType.StripeUp, PowerType.Line)])
        {
            ParticleSpawner.ParticlePool.Spawn("boost_generate_bomb", position: cell._Block.Position - new Vector3(0, 0, 6));
            yield return Wait.Seconds(0.2f);
            yield return StartRoutine(MakeBoost(cell, power, shape));
            // Noted only once its special is made; the columns are checked after both.
            affectedBlock.AddOnce(cell);
        }

        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(CheckAllAffectedColumns(false));
    }

    private IEnumerator<Wait> MakeBoost(BlockManager cell, int power, string shape)
    {
        // Runs at the call, not at the first step of the returned routine, as this is no iterator.
        // The cell must hold a candy for its colour.
        StartClip(GamePlaySounds.instance.RainbowPowerPlacedSound);
        return AddPowerEffectToCandy(cell, power, false, false, false, false, cell._Candy!.Colour(), shape, false, false, true);
    }

    /// <summary>Two plain sweets beside each other, from the lowest row that has some.</summary>
    private (BlockManager Bomb, BlockManager Stripe)? FindPair()
    {
        // The first cell found becomes the bomb, its neighbour the stripe. Right and left are
        // tried before up and down, so a pair within the row wins for that cell. Neighbours may be
        // null.
        foreach (var cell in _BlockList.AsEnumerable().Reverse().SelectMany(row => row).Where(HoldsPlainCandy))
            foreach (var next in (BlockManager?[])[cell._RightAdjacentBlock, cell._LeftAdjacentBlock, cell._UpAdjacentBlock, cell._DownAdjacentBlock])
                if (next is not null && HoldsPlainCandy(next)) return (cell, next);
        // Makes CanPlace false, so the boost waits for a later move.
        return null;
    }
}
