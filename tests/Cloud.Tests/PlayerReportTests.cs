using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>What single players do is reported to the makers only if those players have agreed.</summary>
public sealed class PlayerReportTests : CloudTest
{
    [Fact]
    public void What_a_player_has_shared_is_reported_only_if_they_have_agreed()
    {
        Start();
        LearnId();
        Time.SetDeviceTime(new DateTime(2027, 1, 5, 13, 15, 20, DateTimeKind.Utc));
        var row = ReportBeforeAndAfterConsent("PL_SharingData", () =>
            SharingReport.Send("LevelComplete", "Facebook", false, true)
        );
        // Hours are written up to twelve.
        Assert.StartsWith("2027-01-05 01:15:2", row.Text("SharingDate"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_visit_to_the_shop_is_reported_only_if_the_player_has_agreed()
    {
        const int visits = 3;
        const string boughtNothing = "",
            nothingInRow = "NA";
        Start();
        LearnId();
        Settings.SetInt("ShopOpenCount", visits);
        var row = ReportBeforeAndAfterConsent("PL_ShopDetails", () =>
            ShopVisitReport.Send("LifeScreen", 4.256f, boughtNothing, 2, "Shop")
        );
        Assert.Equal(nothingInRow, row.Text("ClickedInApp"));
        Assert.Equal("4.26", row["SpentTime"].Text);
        Assert.Equal(visits, row.Number("TotalShopOpenCount"));
    }

    /// <summary>Banners advertise other games. The player taps one, and has the game in the end.</summary>
    [Fact]
    public void Taps_on_banners_are_reported_only_if_the_player_has_agreed()
    {
        const string game = "PL2",
            place = "LifeScreen";
        Start();
        LearnId();
        ReportBeforeAndAfterConsent("PL_CrossplatformBannerData", () =>
        {
            BannerReports.ReportClick(game, 2, place, opensStore: true);
            Stage.Run(0.2f);
            BannerReports.ReportClick(game, 5, place, opensStore: false);
            BannerReports.ReportInstall(game);
        });
        // Banners 1 to 4 have a count of their own, and the place counts both taps. "FacebookLogin" is 1 for everybody.
        Assert.Equal(
            "Banner2 1, DownloadStatus 1, FacebookLogin 1, LifeScreen 2",
            Counts("PL_CrossplatformBannerData", new Row { ["Unique_Id"] = UserProfile.PlayerId, ["GameTitle"] = game })
        );
        Assert.Equal(2, Settings.GetInt("Clicked" + game));
    }

    /// <summary>Before the player has agreed, nothing may arrive.</summary>
    /// <returns>The only row that is there afterwards.</returns>
    private Row ReportBeforeAndAfterConsent(string table, Action report)
    {
        report();
        Stage.Run(0.2f);
        Assert.Empty(Rows(table));

        Agree();
        report();
        Stage.Run(0.2f);
        return Rows(table).Single();
    }

    /// <summary>The player lets the makers see what they do.</summary>
    private void Agree()
    {
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
    }
}
