using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Rewards as the rows of events name them, such as "Coin_500,HammerPower_1".</summary>
public sealed class RewardTextTests
{
    /// <param name="expected">Kind and amount of each reward; for endless lives, minutes.</param>
    [Theory]
    [InlineData("Coin_500", "Coin 500")]
    [InlineData("BombPower_2,HammerPower_1,InfiniteLife_3", "BombPower 2,HammerPower 1,InfiniteLife 180")]
    [InlineData("InfiniteLife_1.5,InfiniteLife_0.01", "InfiniteLife 90,InfiniteLife 0")]
    // None of these names a reward and an amount: small letter, plural, blank, number, nothing, no amount.
    [InlineData("coin_5,Coins_5, Coin_5,11_5,,Coin", "")]
    [InlineData("Coin_abc,Coin_1.5,Coin_-3,Rainbow_2_extra", "Coin 0,Coin 0,Coin -3,Rainbow 2")]
    public void Reward_texts_are_read_item_by_item(string text, string expected) =>
        Assert.Equal(expected, string.Join(',', RewardTexts.ReadAll(text).Select(one => $"{one.Kind} {one.Amount}")));
}
