using System.Globalization;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Which offer a player gets next follows from the prices that they have paid so far.</summary>
public sealed class OfferChoiceTests
{
    /// <param name="prices">What the player has paid so far, from the first to the last.</param>
    /// <param name="rule">The rule that applies: "1-..." up to two purchases, "2-..." for more. Then "1" if none cost
    /// more than $9.99, and else "2". The rest is the number of a case.</param>
    /// <param name="price">Of the offer.</param>
    /// <param name="offer">The id of the offer with that price; -1 if there is none.</param>
    /// <param name="isLatest">One of the latest purchases was at the player's highest price, so the offer is dearer. Up
    /// to two purchases the last one counts, then the last two, or the later half where one cost more than
    /// $9.99.</param>
    [Theory]
    [InlineData("0.99,4.99", "1-1", 9.99, 15, true)]
    [InlineData("19.99,4.99", "1-2-2", 19.99, 4, false)]
    [InlineData("4.99,19.99", "1-2-1", 24.99, 4, true)]
    [InlineData("4.99,0.99,4.99,1.99", "2-1-1", 9.99, 15, true)]
    [InlineData("4.99,0.99,0.99", "2-1-2", 4.99, 14, false)]
    [InlineData("24.99,1.99,1.99,1.99,1.99", "2-2-5", 24.99, 4, false)]
    [InlineData("1.99,1.99,1.99,24.99,1.99", "2-2-4", 34.99, 5, true)]
    [InlineData("89.99", "1-2-1", 99.99, -1, true)]
    public void An_offer_follows_from_the_prices_that_were_paid(
        string prices,
        string rule,
        double price,
        int offer,
        bool isLatest
    )
    {
        var choice = OfferChoice.From([
            .. prices.Split(',').Select(one => float.Parse(one, CultureInfo.InvariantCulture)),
        ])!;
        Assert.Equal((rule, isLatest), (choice.RuleName, choice.IsHighestAmongLatest));
        Assert.Equal(((float)price, offer), (choice.LeastPrice, choice.OfferId));
        Assert.Null(OfferChoice.From([]));
    }
}
