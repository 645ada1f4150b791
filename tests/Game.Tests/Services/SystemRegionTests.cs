using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The system says in which country the player is.</summary>
public sealed class SystemRegionTests
{
    /// <summary>The name that the system gives to its language and country.</summary>
    [Theory]
    [InlineData("de_AT.UTF-8", "EUR")]
    [InlineData("en-GB", "GBP")]
    // Only where consent has to be asked for does the currency matter. All others count as dollars.
    [InlineData("zh-Hant-TW", "USD")]
    [InlineData("C", "USD")]
    public void The_systems_country_tells_its_currency(string locale, string currency) =>
        Assert.Equal(currency, SystemRegion.CurrencyOf(SystemRegion.CountryOf(locale)));
}
