namespace Pelloria.Game;

/// <summary>Reads what a box of the bonus for many days holds.</summary>
internal static class BonusBox
{
    /// <param name="rewards">Such as "Coin_5,Rainbow_1". Powers that the player has not met yet are left out.</param>
    /// <returns>If nothing else is left, an hour of endless lives.</returns>
    public static List<RewardItem> Read(string rewards)
    {
        var known = RewardTexts.Read(rewards).FindAll(one => RewardGiver.IsUseful(one.Kind));
        return known.Count > 0 ? known : [new RewardItem(GameRewardType.InfiniteLife, RewardItem.MinutesPerHour)];
    }
}
