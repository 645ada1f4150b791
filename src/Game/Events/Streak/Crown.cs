using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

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

    /// <summary>Boosts or crown powers wait for more plain sweets.</summary>
    internal bool WaitsForSweets;

    /// <summary>Places the rewards, or puts them off until the board has enough plain sweets.</summary>
    internal IEnumerator<Wait> PlacePendingCrown()
    {
        if (isCrownPlaced || LevelController.Instance!.CrownPowers.Count == 0) yield break;
        WaitsForSweets = Grid.CountPlainSweets() < CountCrownPowers();
        if (!WaitsForSweets) yield return StartRoutine(PlaceCrownPowers());
    }

    internal IEnumerator<Wait> PlaceCrownPowers()
    {
        const float flight = 1.3f, crownTime = 1.1f, movesAhead = 0.5f;
        isCrownPlaced = true;
        using var hold = Board.Busy.For("crown");
        yield return Wait.Seconds(1);
        var places = Grid.GetPlainSweetCells();
        ShuffleList(places);
        GameRewardType[] rewards = [.. LevelController.Instance!.CrownPowers.SelectMany(reward => Enumerable.Repeat(reward.Kind, Math.Max(reward.Value, 0)))];
        var moves = rewards.Sum(reward => MovesOfReward.GetValueOrDefault(reward));
        // Moves bring a darkness of their own, which takes over from this one.
        StartRoutine(Board.Spotlight.DimDeeply(moves > 0 ? crownTime : 2 * crownTime));
        var crown = ParticleSpawner.ParticlePool.Spawn("crown_intro_NEW", position: PlayCentre + new Vector3(0, -1.3f, -5));
        var look = TrophyTournamentManager.Instance.GetCrown(true).ToString(CultureInfo.InvariantCulture);
        if (crown != null)
            foreach (var part in crown.Require("golden_trophy/Trophy").Children) part.SetActive(part.Name == look);
        StartClip(BoardClips.Instance.CrownAppears);
        yield return Wait.Seconds(crownTime);

        var movesShow = moves > 0 ? StartRoutine(LevelScreen.Instance!.CreditExtraMoves(moves)) : null;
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
            StartClip(BoardClips.Instance.CrownPowerShown);
            yield return Wait.Seconds(flight);
        }

        if (movesShow != null) yield return movesShow;
        ParticleSpawner.ParticlePool.Despawn(crown);
        yield return Wait.Seconds(0.2f);
    }

    private static int? PowerOfReward(GameRewardType reward) => reward switch
    {
        GameRewardType.RocketBoxPower => SpecialType.RocketSquare,
        GameRewardType.Rainbow => SpecialType.ColourBomb,
        GameRewardType.Stripe => Chance.Range(SpecialType.StripeUp, SpecialType.StripeSide + 1),
        GameRewardType.Bomb => SpecialType.Wrapper,
        _ => null,
    };

    private static SceneObject? FromBelow() => ParticleSpawner.ParticlePool.Spawn("Power-6", position: PlayCentre + new Vector3(Chance.Range(-0.55f, 0.55f), -0.5f, -6));

    /// <summary>A bomb on its way to the cell where it will go off.</summary>
    internal IEnumerator<Wait> SendBomb(Cell cell)
    {
        const float flight = 0.8f;
        if (FromBelow() is not { } bomb) yield break;
        SetPicture(bomb, "Bomb");
        var way = bomb.Add<RewardFlight>();
        way.TimeToTravel = flight;
        way.StartAnimation(bomb.Position, cell.Tile.Position with { Z = bomb.Position.Z });
        StartClip(BoardClips.Instance.CrownPowerWhoosh);
        yield return Wait.Seconds(flight);
        Destroy(way);
        ParticleSpawner.ParticlePool.Despawn(bomb);
    }

    private void SendFromCrown(Cell cell, int power)
    {
        var sweet = cell.Piece!;
        var name = sweet.PlainName();
        if (FromBelow() is not { } flying) return;
        SetPicture(flying, power switch
        {
            SpecialType.StripeUp => name + "_Stripe_Up",
            SpecialType.StripeSide => name + "_Stripe_Side",
            SpecialType.Wrapper => name + "_Wrapper",
            SpecialType.RocketSquare => name + "_SqM",
            _ => "butterflyMain",
        });
        flying.GetOrAdd<CrownSpecialFlight>()
            .StartAnimation(flying.Position, sweet.Position with { Z = flying.Position.Z }, cell, power, sweet.Colour());
        StartClip(BoardClips.Instance.CrownPowerWhoosh, 0.3f);
    }

    private int CountCrownPowers() => LevelController.Instance!.CrownPowers.Sum(reward => Math.Max(reward.Value, 0));
}
