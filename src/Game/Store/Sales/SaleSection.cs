using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sales: begins and ends them, and opens those that nothing leads to today.</summary>
public sealed class SaleSection : DeveloperSection
{
    private static readonly string[] Windows =
        ["SuperSaleShopScreen", "ThemeSale_nonPaying", "ThemeSale_nonPaying_1", "ThemeSale_nonPaying_2", "ThemeSale_paying", "ThemeSale_paying_nonpaying"];

    public override string Title => "Sales";

    public override int Place => 9;

    private static CommonSale_Timer Common => CommonSale_Timer.Instance;

    private static InAppoffersManager Special => InAppoffersManager.Instance;

    private static SingleDaySaleController Day => SingleDaySaleController.Instance;

    public override bool IsReady => UserProfile.instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        if (Common.saleTime > 0) yield return new DeveloperLine($"The sale for everybody, {Write(Common.saleTime)} left", "end", () => StartCommon(TimeSpan.Zero));
        else yield return new DeveloperLine("The sale for everybody", "begin", () => StartCommon(TimeSpan.FromHours(72)));
        if (Special.IsOfferActive() > 0) yield return new DeveloperLine($"The special offer, {Write(Special.TimeLeft)} left", "end", Special.OnOfferinappDone);
        else yield return new DeveloperLine("The special offer, as if there had never been one", "begin", StartSpecial);
        if (Day.isSingleDaySaleAvailable)
        {
            yield return new DeveloperLine($"The spring sale, {Write(SingleDaySale_TimerController.Instance.OfferRemainingTime)} left", "end", Day.StopSingleDaySale);
            yield return new DeveloperLine("   its window", "open", () => Day.ShowSingleDaySale("", false));
        }
        else yield return new DeveloperLine("The spring sale", "begin", () => Day.StartSale(RunnungSale.Spring, TimeSpan.FromDays(3)));

        foreach (var window in Openers(Windows)) yield return window;
        yield return new DeveloperLine("The map's buttons for them", "show", ShowButtons);
        yield return new DeveloperLine("What was bought in sales, and which are over", "forget", Forget);
    }

    private static string Write(double seconds) => Countdown.Write(TimeSpan.FromSeconds(seconds));

    private static void StartCommon(TimeSpan length)
    {
        Common.saleTime = length.TotalSeconds;
        Common.StartCommonSaleTimer();
        var map = EpisodeScreenManager.instance;
        if (length > TimeSpan.Zero && map != null && map.btn_CommonSale != null) map.btn_CommonSale.SetActive(true);
    }

    private static void StartSpecial()
    {
        InAppoffersManager.Forget();
        Special.UserType = UserProfile.GetTotalInAppCount() > 0 ? "paying" : "nonpaying";
        Special.StartOffer();
    }

    private static void ShowButtons()
    {
        var map = EpisodeScreen.instance;
        if (map == null) return;
        map.Object.ShowPart("SafeArea/sale-container", true);
        map.Object.ShowPart("SafeArea/ThemeSale-container", true);
    }

    private static void Forget()
    {
        InAppoffersManager.Forget();
        Settings.Delete(CommonSale.CountKey, ThemeSale.CountKey, SingleDaySaleController.HighestKey, SingleDaySaleController.CountKeyOf(RunnungSale.Spring, Clock.Local));
    }
}
