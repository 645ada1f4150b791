using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Puts the chosen boosts on the board: those that are paid leave the stock now, each free one comes once.
/// </summary>
public sealed partial class Boosts
{
    private const int MovesOfBoost = 3;

    /// <summary>Each is seen to its end before the next one leaves the stock.</summary>
    private const float TimeToSee = 0.5f;

    internal IEnumerator<Wait> PlaceSelectedBoostPowers()
    {
        using var hold = Board.Busy.For("boosts");
        yield return Wait.Seconds(Board.helpLevel ? 2 : 1);
        var seenAt = 0f;
        foreach (var boost in GameProcess.instance!.powerDetails.FindAll(power => power.isUsed || power.isGetFreePower))
        {
            while (Clock.Now < seenAt) yield return Wait.Frame;
            var (profile, kind) = (UserProfile.instance, BoostOf(boost.power_id));
            if (boost.isUsed && CanPlace(kind) && profile.GetPowerCount(boost.power_id) > 0)
            {
                boost.isUsed = false;
                profile.SetPowerCount(boost.power_id, profile.GetPowerCount(boost.power_id) - 1, isPowerUsed: true);
                yield return StartRoutine(Place(boost.power_id, isGift: false));
                seenAt = Clock.Now + TimeToSee;
            }

            while (boost.isGetFreePower && boost.GetFreePowerCount > 0 && IsUndecided && CanPlace(kind))
            {
                if (Clock.Now < seenAt)
                {
                    yield return Wait.Frame;
                    continue;
                }

                boost.GetFreePowerCount--;
                GameProcess.instance!.othervideowatched = true;
                yield return StartRoutine(Place(boost.power_id, isGift: true));
                seenAt = Clock.Now + TimeToSee;
            }

            // What can't wait stays in the stock.
            var waits = kind.WaitsForPlace && !CanPlace(kind);
            boost.isUsed &= waits;
            boost.isGetFreePower &= waits && boost.GetFreePowerCount > 0;
            shouldCallBoostPowers |= boost.isUsed || boost.isGetFreePower;
        }

        yield return Wait.Seconds(0.1f);
    }

    private static Boost BoostOf(int id) => Power.Of(id)?.Boost ?? throw new ArgumentOutOfRangeException(nameof(id), id, "is no boost");

    private IEnumerator<Wait> Place(int id, bool isGift)
    {
        var boost = BoostOf(id);
        if (boost.IsCounted) UserProfile.instance.CountUse(id);
        return boost.Place(Board, isGift);
    }

    private bool CanPlace(Boost boost) => IsUndecided && boost.Fits(Board);

    private static IEnumerator<Wait> Unpack(Func<RewardsCommonPopup, IEnumerator<Wait>> show)
    {
        if (RewardsCommonPopup.Open() is not { } box) yield break;
        box.StartRoutine(show(box));
        while (box != null) yield return Wait.Frame;
    }

    internal IEnumerator<Wait> PlaceColourBomb(bool isGift)
    {
        var cell = Chance.Pick(Grid.GetNormalBlocks());
        // What flies out of its gift box is there as it lands.
        if (isGift) yield return StartRoutine(Unpack(box => box.StartRewardsAnimationForFreePowers(GameRewardType.Rainbow, cell._Block, false)));
        else
        {
            StartRoutine(Board.Spotlight.BlackBgAnimForButterfly1(1));
            ParticleSpawner.ParticlePool.Spawn("boost_generate_rainbow", position: cell._Block.Position - new Vector3(0, 0, 6));
            yield return Wait.Seconds(1);
        }

        yield return StartRoutine(MakeBoost(cell, PowerType.ColourBomb, PowerType.Line));
    }

    internal IEnumerator<Wait> PlaceMoves(bool isGift)
    {
        if (isGift && Templates.Exists("UIScreeens/" + nameof(RewardsCommonPopup)))
        {
            yield return StartRoutine(Unpack(box => box.StartRewardsAnimationForGamePlay(GameRewardType.ThreeMove, b: null, 0, isStripe: false)));
            yield break;
        }

        yield return StartRoutine(GamePlayUI.instance!.StartMovesAddAnimation(MovesOfBoost));
    }

    internal IEnumerator<Wait> PlaceBombAndStripe(bool isGift)
    {
        var pair = FindPair()!.Value;
        if (isGift) yield return StartRoutine(Unpack(box => box.StartRewardsAnimationForFreePowers(GameRewardType.BombStripe, pair.Bomb._Block, false)));
        else StartRoutine(Board.Spotlight.BlackBgAnimForButterfly1(1));
        foreach (var (cell, power, shape) in ((BlockManager, int, string)[])
            [(pair.Bomb, PowerType.Wrapper, PowerType.LShape), (pair.Stripe, PowerType.StripeUp, PowerType.Line)])
        {
            ParticleSpawner.ParticlePool.Spawn("boost_generate_bomb", position: cell._Block.Position - new Vector3(0, 0, 6));
            yield return Wait.Seconds(0.2f);
            yield return StartRoutine(MakeBoost(cell, power, shape));
            Board.affectedBlock.AddOnce(cell);
        }

        Board.Spotlight.LightUp();
        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(CheckAllAffectedColumns(false));
    }

    private IEnumerator<Wait> MakeBoost(BlockManager cell, int power, string shape)
    {
        StartClip(GamePlaySounds.instance.RainbowPowerPlacedSound);
        return Board.Specials.AddPowerEffectToCandy(cell, power, candyNo: cell._Candy!.Colour(), wrapperShape: shape, isFromLevelStart: true);
    }

    /// <summary>Two plain sweets that can be swapped, from the lowest row that has some.</summary>
    internal (BlockManager Bomb, BlockManager Stripe)? FindPair()
    {
        foreach (var cell in Grid.Rows.AsEnumerable().Reverse().SelectMany(row => row).Where(HoldsPlainCandy))
            foreach (var next in (BlockManager?[])[cell._RightAdjacentBlock, cell._LeftAdjacentBlock, cell._UpAdjacentBlock, cell._DownAdjacentBlock])
                if (next is not null && HoldsPlainCandy(next) && !MatchIndicator.StickInbetween(cell, next)) return (cell, next);
        return null;
    }
}
