using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the card of the day can hold. <see cref="DailyRewards"/> is the window in which it is turned.
/// </summary>
internal static class DailyCardRewards
{
    /// <param name="Amount">For endless lives, minutes.</param>
    /// <param name="Weight">How many of a hundred cards hold this, once the player has met all powers: together they
    /// make 100.</param>
    private sealed record CardReward(int Id, GameRewardType Kind, int Amount, int Weight);

    // A new reward also needs a picture in DailyCard.tpl, called "icon" and its id.
    private static readonly CardReward[] Rewards =
    [
        new(1, GameRewardType.InfiniteLife, Amount: 60, Weight: 10),
        new(2, GameRewardType.Rocket, Amount: 1, Weight: 13),
        new(3, GameRewardType.Rainbow, Amount: 1, Weight: 15),
        new(4, GameRewardType.HammerPower, Amount: 2, Weight: 14),
        new(5, GameRewardType.PlusThreeMoves, Amount: 1, Weight: 10),
        new(6, GameRewardType.BombStripe, Amount: 1, Weight: 5),
        new(7, GameRewardType.BombPower, Amount: 1, Weight: 9),
        new(8, GameRewardType.RocketBoxPower, Amount: 1, Weight: 13),
        new(9, GameRewardType.FillTray, Amount: 1, Weight: 11),
    ];

    /// <summary>Draws a reward by weight. Powers that the player has not met are left out.</summary>
    /// <returns>Its id.</returns>
    public static int PickReward()
    {
        var possible = Array.FindAll(Rewards, reward => RewardGiver.IsUseful(reward.Kind));
        var place = Chance.Range(0, possible.Sum(reward => reward.Weight));
        foreach (var reward in possible)
        {
            place -= reward.Weight;
            if (place < 0)
                return reward.Id;
        }

        throw new InvalidOperationException("The weights have no card at this place");
    }

    public static void GiveReward(int id)
    {
        if (Array.Find(Rewards, reward => reward.Id == id) is { } reward)
            RewardGiver.Give(reward.Kind, reward.Amount);
    }

    /// <summary>Shows one reward on a card, which has a picture for each of them.</summary>
    public static void ShowPicture(SceneObject card, int id)
    {
        foreach (var reward in Rewards)
        {
            var picture = "icon" + reward.Id.ToString(CultureInfo.InvariantCulture);
            card.ShowPart(picture, reward.Id == id);
            if (reward.Id == id)
                card.Require(picture + "/txt").Require<TextView>().Text = AmountOf(reward);
        }
    }

    private static string AmountOf(CardReward reward)
    {
        var amount = RewardStrip.AmountOf(new RewardItem(reward.Kind, reward.Amount));
        return reward.Kind == GameRewardType.InfiniteLife ? amount : "x" + amount;
    }
}
