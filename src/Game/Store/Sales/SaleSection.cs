using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The developer panel's chapter on sales: begins and ends them, and opens windows to which nothing leads at present.
/// </summary>
public sealed class SaleSection : DeveloperSection
{
    private static readonly string[] Windows =
    [
        "SuperSaleShopScreen",
        "ThemeSale_nonPaying",
        "ThemeSale_nonPaying_1",
        "ThemeSale_nonPaying_2",
        "ThemeSale_paying",
        "ThemeSale_paying_nonpaying",
    ];

    public override string Title => "Sales";

    public override int Place => 9;

    private static CommonSaleClock Common => CommonSaleClock.Instance;

    private static OneTimeOfferManager Special => OneTimeOfferManager.Instance;

    private static SingleDaySaleController Day => SingleDaySaleController.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines() =>
        [
            CommonSaleLine(),
            SpecialOfferLine(),
            .. SpringSaleLines(),
            .. Openers(Windows),
            new DeveloperLine("The map's buttons for them", "show", ShowButtons),
            new DeveloperLine("What was bought in sales, and which are over", "forget", Forget),
        ];

    private static DeveloperLine CommonSaleLine()
    {
        if (Common.RemainingTime <= 0)
            return new("The sale for everybody", "begin", () => StartCommon(TimeSpan.FromHours(72)));
        var title = $"The sale for everybody, {Write(Common.RemainingTime)} left";
        return new(title, "end", () => StartCommon(TimeSpan.Zero));
    }

    private static DeveloperLine SpecialOfferLine() =>
        Special.IsRunning
            ? new($"The special offer, {Write(Special.TimeLeft)} left", "end", Special.EndOffer)
            : new("The special offer, as if there had never been one", "begin", Special.StartAnew);

    private static IEnumerable<DeveloperLine> SpringSaleLines()
    {
        if (!Day.IsSaleAvailable)
            return [new("The spring sale", "begin", () => Day.StartSale(SaleDay.Spring, TimeSpan.FromDays(3)))];
        var timeLeft = Write(SingleDaySaleClock.Instance.RemainingTime);
        return
        [
            new($"The spring sale, {timeLeft} left", "end", Day.StopSale),
            new("   its window", "open", Day.ShowSale),
        ];
    }

    private static string Write(double seconds) => Countdown.Write(TimeSpan.FromSeconds(seconds));

    private static void StartCommon(TimeSpan length)
    {
        Common.StartTimer(length);
        var map = MapController.Instance;
        if (length > TimeSpan.Zero && map != null)
            map.SaleButtons.ShowCommonSale(true);
    }

    private static void ShowButtons()
    {
        var map = MapScreen.Instance;
        if (map == null)
            return;
        map.Object.ShowPart("SafeArea/sale-container", true);
        map.Object.ShowPart("SafeArea/ThemeSale-container", true);
    }

    private static void Forget()
    {
        OneTimeOfferRecord.Forget();
        Settings.Delete(
            CommonSale.CountKey,
            ThemeSale.CountKey,
            HighestPriceHere.Key,
            SingleDaySaleController.CountKeyOf(SaleDay.Spring, Clock.Local)
        );
    }
}
