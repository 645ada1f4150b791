using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Puts the chosen boosts on the board: those that are paid leave the stock now, each free one comes once.
/// </summary>
public sealed partial class Boosts
{
    private const int MovesOfBoost = 3;

    /// <summary>Each is seen to its end before the next one leaves the stock.</summary>
    private const float TimeToSee = 0.5f;

    internal IEnumerator<Wait> PlaceBoosts()
    {
        using var hold = Board.Busy.For("boosts");
        yield return Wait.Seconds(Board.HasLesson ? 2 : 1);
        var seenAt = 0f;
        foreach (var boost in LevelController.Instance!.OfferedBoosts.FindAll(power => power.IsWanted))
        {
            while (Clock.Now < seenAt) yield return Wait.Frame;
            var (profile, kind) = (UserProfile.Instance, BoostOf(boost.PowerId));
            if (boost.IsChosen && CanPlace(kind) && profile.GetPowerCount(boost.PowerId) > 0)
            {
                boost.Unchoose();
                profile.SetPowerCount(boost.PowerId, profile.GetPowerCount(boost.PowerId) - 1, isPowerUsed: true);
                yield return StartRoutine(Place(boost.PowerId, isGift: false));
                seenAt = Clock.Now + TimeToSee;
            }

            while (boost.IsFree && IsUndecided && CanPlace(kind))
            {
                if (Clock.Now < seenAt)
                {
                    yield return Wait.Frame;
                    continue;
                }

                boost.TakeFree();
                LevelController.Instance!.NoteVideoHelp();
                yield return StartRoutine(Place(boost.PowerId, isGift: true));
                seenAt = Clock.Now + TimeToSee;
            }

            // What can't wait stays in the stock.
            if (!kind.WaitsForPlace || CanPlace(kind))
            {
                boost.Unchoose();
                boost.ForgetFree();
            }

            AreBoostsPending |= boost.IsWanted;
        }

        yield return Wait.Seconds(0.1f);
    }

    private static Boost BoostOf(int id) => Power.Of(id)?.Boost ?? throw new ArgumentOutOfRangeException(nameof(id), id, "is no boost");

    private IEnumerator<Wait> Place(int id, bool isGift)
    {
        var boost = BoostOf(id);
        if (boost.IsCounted) UserProfile.Instance.CountUse(id);
        return boost.Place(Board, isGift);
    }

    private bool CanPlace(Boost boost) => IsUndecided && boost.Fits(Board);

    private static IEnumerator<Wait> Unpack(Func<RewardBoxWindow, IEnumerator<Wait>> show)
    {
        if (RewardBoxWindow.Open() is not { } box) yield break;
        box.StartRoutine(show(box));
        while (box != null) yield return Wait.Frame;
    }

    internal IEnumerator<Wait> PlaceColourBomb(bool isGift)
    {
        var cell = Chance.Pick(Grid.GetPlainSweetCells());
        // What flies out of its gift box is there as it lands.
        if (isGift) yield return StartRoutine(Unpack(box => box.ShowPowerReward(GameRewardType.Rainbow, cell.Tile, false)));
        else
        {
            StartRoutine(Board.Spotlight.DimDeeply(1));
            ParticleSpawner.ParticlePool.Spawn("boost_generate_rainbow", position: cell.Tile.Position - new Vector3(0, 0, 6));
            yield return Wait.Seconds(1);
        }

        yield return StartRoutine(MakeBoost(cell, SpecialType.ColourBomb, SpecialType.Line));
    }

    internal IEnumerator<Wait> PlaceMoves(bool isGift)
    {
        if (isGift && Templates.Exists("UIScreeens/" + "RewardsCommonPopup"))
        {
            yield return StartRoutine(Unpack(box => box.ShowMoves()));
            yield break;
        }

        yield return StartRoutine(LevelScreen.Instance!.CreditExtraMoves(MovesOfBoost));
    }

    internal IEnumerator<Wait> PlaceBombAndStripe(bool isGift)
    {
        var pair = FindPair()!.Value;
        if (isGift) yield return StartRoutine(Unpack(box => box.ShowPowerReward(GameRewardType.BombStripe, pair.Bomb.Tile, false)));
        else StartRoutine(Board.Spotlight.DimDeeply(1));
        foreach (var (cell, special, shape) in ((Cell, int, string)[])
            [(pair.Bomb, SpecialType.Wrapper, SpecialType.LShape), (pair.Stripe, SpecialType.StripeUp, SpecialType.Line)])
        {
            ParticleSpawner.ParticlePool.Spawn("boost_generate_bomb", position: cell.Tile.Position - new Vector3(0, 0, 6));
            yield return Wait.Seconds(0.2f);
            yield return StartRoutine(MakeBoost(cell, special, shape));
            Board.Unsettled.AddLanded(cell);
        }

        Board.Spotlight.LightUp();
        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(LetPiecesFall(false));
    }

    private IEnumerator<Wait> MakeBoost(Cell cell, int special, string shape)
    {
        StartClip(BoardClips.Instance.BoostPlaced);
        return Board.Specials.TurnIntoSpecial(cell, special, colour: cell.Piece!.Colour(), shape: shape, atStart: true);
    }

    /// <summary>Two plain sweets that can be swapped, from the lowest row that has some.</summary>
    internal (Cell Bomb, Cell Stripe)? FindPair()
    {
        foreach (var cell in Grid.Rows.AsEnumerable().Reverse().SelectMany(row => row).Where(HoldsPlainSweet))
            foreach (var next in (Cell?[])[cell.Right, cell.Left, cell.Up, cell.Down])
                if (next is not null && HoldsPlainSweet(next) && !HintFinder.IsStickBetween(cell, next)) return (cell, next);
        return null;
    }
}
