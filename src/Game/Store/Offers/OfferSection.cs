using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The offer made to this player: earlier purchases, from which it follows, and its phases without the waiting.</summary>
public sealed class OfferSection : DeveloperSection
{
    private const string Purchases = "PL_PurchaseDetails", Mark = "tried-";

    private static readonly string[] Prices = ["1.99", "4.99", "9.99", "19.99", "49.99", "79.99"];

    private IReadOnlyList<Row> offers = [];

    public override string Title => "Offers";

    public override int Place => 8;

    private static OfferController Offer => OfferController.Instance;

    private static DataBaseManager Cloud => DataBaseManager.instance;

    public override void Look() => Online.Ask("look at offers", services => services.Tables.Scan("PL_DynamicOffers"), answer =>
    {
        offers = answer.Value?.Rows ?? [];
        Changed();
    });

    public override bool IsReady => UserProfile.instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var tiers = Paying_NonPayingMangaer.instance;
        yield return new DeveloperLine($"{Cloud.lstUserInAppTypes.Count} purchases, the highest at ${tiers.HighestPayAmount}. A sale shows {string.Join(" and ", tiers.GetNextHighestSku().Select(one => one.inappdescription))}", "forget", Forget);
        foreach (var price in Prices) yield return new DeveloperLine($"   has bought something for ${price}", "add", () => Add(price));
        yield return new DeveloperLine("Choose an offer by them", "choose", () => Begin(UserProfile.instance.CheckForOffer));
        var phase = Offer.isOfferAvailable ? "is sold" : Offer.isOfferCountDownStarted ? "is announced" : "is over";
        if (Cloud.UserOfferId > 0)
            yield return new DeveloperLine($"{Offer.OfferTitle} {phase}, {Countdown.Write(TimeSpan.FromSeconds(TimerController.Instance.OfferRemainingTime))} left, bought {Offer.CurrentPurchaseCount} times", "end", Cloud.ResetOfferData);
        foreach (var row in offers) yield return new DeveloperLine($"   {row.Text("Title")}, ${row["Price"].Text}, {row.Text("Type")}", "begin", () => Begin(() => Cloud.SetUserOfferId(row.Number("OfferId"))));
    }

    /// <summary>Adds a purchase to the history that offers depend on. It brings nothing.</summary>
    private static void Add(string price)
    {
        if (InAppDataManager.Instance.InAppData.Find(one => one.baseprice == price) is not { } product) return;
        var row = new Row
        {
            ["Order_Id"] = $"{Mark}{Guid.NewGuid():N}",
            ["Unique_Id"] = UserProfile.uniqueId,
            ["InAppType"] = product.inappdescription,
            ["PurchaseDate"] = DateText.Write(Clock.Utc),
        };
        Settings.CountUp(UserProfile.BuysKey);
        Online.Ask("add a purchase", services => services.Tables.Save(Purchases, row), _ => Cloud.GetCurrentUserInapp());
    }

    private static void Forget()
    {
        var key = new Row { ["Unique_Id"] = UserProfile.uniqueId };
        Online.Ask("forget purchases", async services =>
        {
            var page = await services.Tables.Query(Purchases, "Unique_Id-index", key).ConfigureAwait(false);
            foreach (var order in page.Rows.Select(row => row.Text("Order_Id")).Where(order => order.StartsWith(Mark, StringComparison.Ordinal)))
                await services.Tables.Delete(Purchases, new Row { ["Order_Id"] = order }).ConfigureAwait(false);
        }, _ =>
        {
            Paying_NonPayingMangaer.instance.HighestPayAmount = 0;
            Cloud.GetCurrentUserInapp();
        });
    }

    /// <summary>There is one offer a day: that of today makes room.</summary>
    private static void Begin(Action begin)
    {
        var key = new Row { ["UniqueId"] = UserProfile.uniqueId, ["OfferDate"] = IpAddressManager.GetCurrentServerTime().ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture) };
        if (Offer.isOfferCountDownStarted) Offer.CallOfferCountDownCompletedEvent();
        if (Offer.isOfferAvailable) Cloud.ResetOfferData();
        Online.Ask("make room for an offer", services => services.Tables.Delete("PL_DynamicOffersIndividualsData", key), _ => begin());
    }
}
