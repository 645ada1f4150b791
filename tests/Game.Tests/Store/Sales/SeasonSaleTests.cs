using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Sales of a season and of a single day. What they offer depends on the highest price that the player has paid so
/// far.
/// </summary>
public sealed class SeasonSaleTests : SaleTest
{
    /// <summary>The window that has something for each player, whatever they have paid so far.</summary>
    private const string ForAll = "ThemeSale_paying_nonpaying";

    /// <param name="window">The sale.</param>
    /// <param name="paid">The highest price that the player has paid; 0 if they have bought nothing.</param>
    /// <param name="sold">Products and prices. Where "or" stands, chance picks one of two products.</param>
    [Theory]
    [InlineData(ForAll, 0, "salecoins=$1.99 salebundle=$1.99")]
    [InlineData(ForAll, 4.99f, "payingsalecoins2=$9.99 payingsalebundle2=$9.99")]
    [InlineData(ForAll, 99.99f, "payingsalecoins5=$79.99 payingsalebundle5=$79.99")]
    [InlineData("ThemeSale_nonPaying_1", 1.99f, "payingsalecoins1=$4.99 or payingsalebundle1=$4.99")]
    [InlineData("ThemeSale_nonPaying", 0, "specialthemenonpaying=$1.99")]
    [InlineData("ThemeSale_nonPaying_2", 0, "specialthemenonpaying=$1.99")]
    [InlineData("ThemeSale_paying", 0, "specialthemepaying=$9.99 specialthemebundle=$9.99")]
    public void A_sale_of_the_season_sells_once_what_fits_the_player(string window, float paid, string sold)
    {
        OpenSale(window, paid);
        Assert.Contains(Sold, sold.Split(" or "));
        Buy();
        Assert.Equal(1, Settings.GetInt("ThemeSpecialSale_" + Seasons.Current));
        Assert.Equal(1, ShopCounts.Purchases);
        Assert.False(ScreenStack.Instance.IsScreenOpen(window));

        // The map can be used again, and has nothing more to tell.
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled && MapQueue.Entries.Count == 0, 5);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Empty(MapQueue.Entries);
    }

    /// <param name="condition">The name under which the cloud counts such players.</param>
    /// <param name="way">What has led the player to the sale, in the name of the count.</param>
    [Theory]
    [InlineData(ForAll, 0, "Non_Paying", "Button")]
    [InlineData(ForAll, 4.99f, "Paying_9_99", "Button")]
    [InlineData(ForAll, 99.99f, "Paying_79_99", "Button")]
    [InlineData("ThemeSale_nonPaying_1", 1.99f, "Paying_4_99", "Popup")]
    public void The_cloud_counts_who_has_seen_a_sale_and_bought_there(
        string window,
        float paid,
        string condition,
        string way
    )
    {
        // The name of the second row for such players, which counts visits and purchases.
        var visits = condition + "_2017";
        OpenMap();
        var countsBefore = Counts(condition);
        OpenSale(window, paid);
        Buy();
        Assert.NotEqual(countsBefore, Counts(condition));
        Assert.Contains($"PurchasedUsersFrom{way} 1", Counts(visits));
        Assert.Equal(1, Settings.GetInt(condition));
    }

    /// <summary>A player who has paid so much opens a sale of the season.</summary>
    private void OpenSale(string window, float paid)
    {
        OpenMap();
        Settings.SetFloat(PayingPlayers.HighestKey, paid);
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
    }

    private void Buy()
    {
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Stage.Run(1);
    }

    /// <summary>The highest price that the player has paid, and what the sale offers them.</summary>
    [Theory]
    [InlineData(0, "springbundle1=$4.99")]
    [InlineData(4.99f, "springbundle2=$9.99")]
    [InlineData(9.99f, "springbundle3=$19.99")]
    public void A_day_of_the_calendar_has_its_sale_until_its_end(float paid, string sold)
    {
        OpenMap();
        Settings.SetFloat(PayingPlayers.HighestKey, paid);

        // Before it begins, nothing opens.
        var sale = SingleDaySaleController.Instance;
        sale.ShowSale();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);

        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(49));
        sale.ShowSale();
        Stage.Run(1);
        Assert.Equal(sold, Sold);
        Assert.Equal(Words.Of("txtDays", 2), Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        PassTime(2 * Hour);
        Assert.StartsWith("46:59", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        PassTime(47 * Hour);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(sale.IsSaleAvailable);
    }

    [Fact]
    public void A_player_buys_a_few_times_in_the_sale_of_a_day()
    {
        OpenMap();
        var sale = SingleDaySaleController.Instance;
        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(5));
        for (var i = 0; i < SingleDaySaleController.MaxPurchases; i++)
        {
            sale.ShowSale();
            Until(() => Top == "Spring_SaleScreen");
            Tap("btn-buy");
            Until(() => Top == ScreenNames.PurchaseSuccess);
            Stage.Run(1);
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal(SingleDaySaleController.MaxPurchases, ShopCounts.Purchases);
        Assert.False(sale.IsSaleAvailable);

        // It does not come back on the same day.
        sale.StartSale(SaleDay.Spring, TimeSpan.FromHours(5));
        Assert.False(sale.IsSaleAvailable);
    }

    /// <summary>
    /// What the cloud has counted for the players whom a sale names so, such as "PurchasedUsersFromButton 1". Zeros are
    /// left out.
    /// </summary>
    private static string Counts(string condition)
    {
        var rows = Online.Current.Services.Tables.Scan("PL_ThemeSaleConditionsData").Result.Rows;
        var row = rows.FirstOrDefault(row => row["ConditionTitle"].Text == condition) ?? [];
        return string.Join(
            ", ",
            row.Where(one => one.Value is { IsNumber: true, Text: not "0" })
                .Select(one => $"{one.Key} {one.Value.Text}")
                .Order(StringComparer.Ordinal)
        );
    }
}
