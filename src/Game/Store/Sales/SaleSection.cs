/*
 * Builds the developer panel's lines for the sale for everybody, the one-time offer and the spring
 * sale. Each sale's state is read when Lines runs, and decides whether its line offers to begin or
 * to end it. The commands go to the same clocks and managers that the game uses, so a sale begun
 * here also meets their limits.
 */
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

    public override int SortOrder => 9;

    private static CommonSaleClock CommonClock => CommonSaleClock.Instance;

    private static OneTimeOfferManager OneTimeOffer => OneTimeOfferManager.Instance;

    private static SingleDaySaleController DaySale => SingleDaySaleController.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines() =>
        [
            CommonSaleLine(),
            OneTimeOfferLine(),
            .. SpringSaleLines(),
            .. Openers(Windows),
            new DeveloperLine("The map's buttons for them", "show", ShowButtons),
            new DeveloperLine("What was bought in sales, and which are over", "forget", ResetSales),
        ];

    private static DeveloperLine CommonSaleLine()
    {
        if (CommonClock.RemainingTime <= 0)
            return new("The sale for everybody", "begin", () => StartCommon(TimeSpan.FromHours(72)));
        var title = $"The sale for everybody, {WriteTime(CommonClock.RemainingTime)} left";
        return new(title, "end", () => StartCommon(TimeSpan.Zero));
    }

    /// <summary>Players know the one-time offer as the special offer.</summary>
    private static DeveloperLine OneTimeOfferLine() =>
        OneTimeOffer.IsRunning
            ? new($"The special offer, {WriteTime(OneTimeOffer.TimeLeft)} left", "end", OneTimeOffer.EndOffer)
            : new("The special offer, as if there had never been one", "begin", OneTimeOffer.Restart);

    private static IEnumerable<DeveloperLine> SpringSaleLines()
    {
        // StartSale ends the sale at once if the catalogue has no spring boxes or the player has
        // bought 5 times this year. The line then still says "begin" when it is next built.
        if (!DaySale.IsSaleAvailable)
            return [new("The spring sale", "begin", () => DaySale.StartSale(SaleDay.Spring, TimeSpan.FromDays(3)))];
        var timeLeft = WriteTime(SingleDaySaleClock.Instance.RemainingTime);
        return
        [
            new($"The spring sale, {timeLeft} left", "end", DaySale.StopSale),
            new("   its window", "open", DaySale.ShowSale),
        ];
    }

    private static string WriteTime(double seconds) => Countdown.Format(TimeSpan.FromSeconds(seconds));

    /// <param name="length">Zero ends the sale.</param>
    private static void StartCommon(TimeSpan length)
    {
        // SaleButtons.UpdateCommonSale starts this same clock from the configured dates. If today
        // lies between them, it replaces the length given here.
        CommonClock.StartTimer(length);
        var map = MapController.Instance;
        // The clock runs without a map, but the button can only be shown on one. Ending the sale
        // leaves the button to the clock.
        if (length > TimeSpan.Zero && map != null)
            map.CommonSaleButton.Show(true);
    }

    private static void ShowButtons()
    {
        var map = MapScreen.Instance;
        if (map == null)
            return;
        // This shows only the button. Tapping it opens the offer's window only while the offer
        // runs, and HideOneTimeOffer hides it again when the offer changes.
        map.Object.ShowPart("SafeArea/sale-container", true);
        map.Object.ShowPart("SafeArea/ThemeSale-container", true);
    }

    private static void ResetSales()
    {
        OneTimeOfferRecord.Reset();
        // The spring count has the year in its key: in 2026 "Spring_InAppCount_2026" is deleted,
        // and counts of other years stay. Without this, a player with 5 purchases could not begin
        // the spring sale again that year.
        Settings.Delete(
            CommonSale.CountKey,
            ThemeSale.CountKey,
            HighestPriceOnDevice.Key,
            SingleDaySaleController.CountKeyOf(SaleDay.Spring, Clock.LocalNow)
        );
    }
}
