using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The crown of those who win in a row brings specials and moves, once a level and before the boosts.</summary>
public sealed class Crown : PartOfBoard
{
    private static readonly Dictionary<GameRewardType, int> MovesOfReward = new()
    {
        [GameRewardType.OneMove] = 1,
        [GameRewardType.ThreeMove] = 3,
        [GameRewardType.FiveMove] = 5,
    };

    /// <summary>The crown is placed once, though the list of its rewards stays filled for others.</summary>
    private bool isCrownPlaced;

    /// <summary>Boosts or trophy powers wait for more plain candies.</summary>
    internal bool shouldCallTrophyPowers;

    /// <summary>Places the rewards, or puts them off until the board has enough plain sweets.</summary>
    internal IEnumerator<Wait> PlacePendingCrown()
    {
        if (isCrownPlaced || !GameProcess.instance!.TrophyPowerDetails.Exists(power => power.isGetFreePower)) yield break;
        shouldCallTrophyPowers = Grid.GetNoramalBlockCounts() < TotalTrophyPowers();
        if (!shouldCallTrophyPowers) yield return StartRoutine(PlaceTrophyPowers());
    }

    internal IEnumerator<Wait> PlaceTrophyPowers()
    {
        const float flight = 1.3f, crownTime = 1.1f, movesAhead = 0.5f;
        isCrownPlaced = true;
        using var hold = Board.Busy.For("crown");
        yield return Wait.Seconds(1);
        var places = Grid.GetNormalBlocks();
        ShuffleGenericList(places);
        GameRewardType[] rewards = [.. GameProcess.instance!.TrophyPowerDetails.Where(power => power.isGetFreePower)
            .SelectMany(power => Enumerable.Repeat((GameRewardType)power.power_id, Math.Max(power.GetFreePowerCount, 0)))];
        var moves = rewards.Sum(reward => MovesOfReward.GetValueOrDefault(reward));
        // Moves bring a darkness of their own, which takes over from this one.
        StartRoutine(Board.Spotlight.BlackBgAnimForButterfly1(moves > 0 ? crownTime : 2 * crownTime));
        var crown = ParticleSpawner.ParticlePool.Spawn("crown_intro_NEW", position: PlayCentre + new Vector3(0, -1.3f, -5));
        var look = TrophyTournamentManager.Instance.GetCurrentTrophyNO(true).ToString(CultureInfo.InvariantCulture);
        if (crown != null)
            foreach (var part in crown.Require("golden_trophy/Trophy").Children) part.SetActive(part.Name == look);
        StartClip(GamePlaySounds.instance.Trophy_appear_1);
        yield return Wait.Seconds(crownTime);

        var movesShow = moves > 0 ? StartRoutine(GamePlayUI.instance!.StartMovesAddAnimation(moves)) : null;
        // The specials burst as the board brightens after the moves.
        if (movesShow != null) yield return Wait.Seconds(movesAhead);
        var sent = 0;
        foreach (var reward in rewards)
            if (places.Count > 0 && PowerOfReward(reward) is { } power)
            {
                SendFromCrown(places.GetRandom(true)!, power);
                sent++;
            }

        if (sent > 0)
        {
            StartClip(GamePlaySounds.instance.Power_Display_Sound_2);
            yield return Wait.Seconds(flight);
        }

        if (movesShow != null) yield return movesShow;
        ParticleSpawner.ParticlePool.Despawn(crown);
        yield return Wait.Seconds(0.2f);
    }

    private static int? PowerOfReward(GameRewardType reward) => reward switch
    {
        GameRewardType.RocketBoxPower => PowerType.RocketSquare,
        GameRewardType.Rainbow => PowerType.ColourBomb,
        GameRewardType.Stripe => Chance.Range(PowerType.StripeUp, PowerType.StripeSide + 1),
        GameRewardType.Bomb => PowerType.Wrapper,
        _ => null,
    };

    private static SceneObject? FromBelow() => ParticleSpawner.ParticlePool.Spawn("Power-6", position: PlayCentre + new Vector3(Chance.Range(-0.55f, 0.55f), -0.5f, -6));

    /// <summary>A bomb on its way to the cell where it will go off.</summary>
    internal IEnumerator<Wait> SendBomb(BlockManager cell)
    {
        const float flight = 0.8f;
        if (FromBelow() is not { } bomb) yield break;
        SetPicture(bomb, "Bomb");
        var way = bomb.Add<SlerpTest2>();
        way.timeToTravel = flight;
        way.startAnimation(bomb.Position, cell._Block.Position with { Z = bomb.Position.Z });
        StartClip(GamePlaySounds.instance.Power_UpSide_Whoosh_Sound_1);
        yield return Wait.Seconds(flight);
        Destroy(way);
        ParticleSpawner.ParticlePool.Despawn(bomb);
    }

    private void SendFromCrown(BlockManager cell, int power)
    {
        var sweet = cell._Candy!;
        var name = sweet.PlainName();
        if (FromBelow() is not { } flying) return;
        SetPicture(flying, power switch
        {
            PowerType.StripeUp => name + "_Stripe_Up",
            PowerType.StripeSide => name + "_Stripe_Side",
            PowerType.Wrapper => name + "_Wrapper",
            PowerType.RocketSquare => name + "_SqM",
            _ => "butterflyMain",
        });
        flying.GetOrAdd<SlerpTestPinkWormTrail>()
            .startAnimation(flying.Position, sweet.Position with { Z = flying.Position.Z }, cell, power, sweet.Colour());
        StartClip(GamePlaySounds.instance.Power_UpSide_Whoosh_Sound_1, 0.3f);
    }

    private int TotalTrophyPowers() => GameProcess.instance!.TrophyPowerDetails
        .Where(power => power.isGetFreePower).Sum(power => Math.Max(power.GetFreePowerCount, 0));
}
