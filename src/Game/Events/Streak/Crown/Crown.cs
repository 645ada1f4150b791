using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows the player's crown for wins in a row, and lets it put specials and moves on the board. That happens once a
/// level, before the boosts.
/// </summary>
public sealed class Crown : BoardPart
{
    private static readonly Dictionary<GameRewardType, int> MovesOfReward = new()
    {
        [GameRewardType.OneMove] = 1,
        [GameRewardType.ThreeMove] = 3,
        [GameRewardType.FiveMove] = 5,
    };

    /// <summary>Seconds until the crown appears, and for which it is alone on the board.</summary>
    private const float StartDelay = 1,
        CrownTime = 1.1f;

    /// <summary>Seconds from its moves to its specials, for the specials, and until the level goes on.</summary>
    private const float PauseAfterMoves = 0.5f,
        SpecialsTime = SpecialFlight.FlightTime + 0.3f,
        EndDelay = 0.2f;

    /// <summary>
    /// The crown has put its powers on the board of this level. It does so only once, though
    /// <see cref="LevelController.CrownPowers"/> still lists them.
    /// </summary>
    private bool arePowersPlaced;

    /// <summary>
    /// The board has fewer plain sweets than the crown has powers. <see cref="Boosts"/> tries again after later moves.
    /// </summary>
    internal bool WaitsForSweets { get; private set; }

    /// <summary>
    /// Places the powers if that has not happened yet. With too few plain sweets on the board, they have to wait.
    /// </summary>
    internal IEnumerator<Wait> PlacePowersIfPossible()
    {
        if (arePowersPlaced || LevelController.Instance!.CrownPowers.Count == 0)
            yield break;
        WaitsForSweets = Grid.CountPlainSweets() < ListRewards().Count;
        if (!WaitsForSweets)
            yield return StartRoutine(PlacePowers());
    }

    /// <summary>
    /// The crown appears in the dark. Then its moves fly to their counter, and its specials to cells with plain sweets.
    /// </summary>
    internal IEnumerator<Wait> PlacePowers()
    {
        arePowersPlaced = true;
        using var hold = Board.Busy.For("crown");
        yield return Wait.Seconds(StartDelay);

        var places = Grid.GetPlainSweetCells();
        ShuffleList(places);
        var rewards = ListRewards();
        var moves = rewards.Sum(reward => MovesOfReward.GetValueOrDefault(reward));
        // Moves bring a darkness of their own, which takes over from this one.
        var darkTime = moves > 0 ? CrownTime : 2 * CrownTime;
        StartRoutine(Board.Dimming.DimDeeply(darkTime));
        var crown = ShowCrown();
        yield return Wait.Seconds(CrownTime);

        var movesFlight = Routine.None;
        if (moves > 0)
        {
            movesFlight = StartRoutine(LevelScreen.Instance!.MovesBadge.ShowAndCredit(moves));
            yield return Wait.Seconds(PauseAfterMoves);
        }

        if (SendSpecials(rewards, places))
        {
            PlaySound(BoardClips.Instance.CrownPowerShown);
            yield return Wait.Seconds(SpecialsTime);
        }

        yield return movesFlight;
        ParticleSpawner.ParticlePool.Despawn(crown);
        yield return Wait.Seconds(EndDelay);
    }

    /// <summary>Each reward once for each time that the crown brings it: two stripes are two entries.</summary>
    private static List<GameRewardType> ListRewards()
    {
        List<GameRewardType> rewards = [];
        foreach (var reward in LevelController.Instance!.CrownPowers)
            rewards.AddRange(Enumerable.Repeat(reward.Kind, reward.Amount));
        return rewards;
    }

    /// <summary>The crown appears below the middle of the board.</summary>
    private SceneObject? ShowCrown()
    {
        const float belowMiddle = 1.3f,
            depth = -5;
        var place = PlayCentre + new Vector3(0, -belowMiddle, depth);
        var crown = ParticleSpawner.ParticlePool.Spawn("crown_intro_NEW", position: place);
        if (crown != null)
            crown.Require("golden_trophy/Trophy").ShowCrown(TrophyTournamentManager.Instance.CurrentCrown);
        PlaySound(BoardClips.Instance.CrownAppears);
        return crown;
    }

    /// <summary>Sends each special to a cell of its own.</summary>
    /// <param name="places">Cells with plain sweets, from which those that are used are taken out.</param>
    /// <returns>Whether there was any special to send.</returns>
    private bool SendSpecials(List<GameRewardType> rewards, List<Cell> places)
    {
        var isAnySent = false;
        foreach (var reward in rewards)
        {
            if (places.Count == 0 || PowerOfReward(reward) is not { } power)
                continue;
            Board.CrownFlights.SendSpecial(places.TakeRandom()!, power);
            isAnySent = true;
        }

        return isAnySent;
    }

    /// <returns>Null for moves, which are no special.</returns>
    private static int? PowerOfReward(GameRewardType reward) =>
        reward switch
        {
            GameRewardType.RocketBoxPower => SpecialType.RocketSquare,
            GameRewardType.Rainbow => SpecialType.ColourBomb,
            GameRewardType.Stripe => Chance.Pick<int>([SpecialType.StripeUp, SpecialType.StripeSide]),
            GameRewardType.Bomb => SpecialType.Wrapper,
            _ => null,
        };
}
