using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The developer panel's chapter on offers for single players. It adds earlier purchases, on which the choice of an
/// offer depends, and begins and ends offers without any waiting.
/// </summary>
public sealed class OfferSection : DeveloperSection
{
    private const string Purchases = "PL_PurchaseDetails";

    /// <summary>Orders that begin like this were added here, and can be forgotten again.</summary>
    private const string Mark = "tried-";

    private static readonly string[] Prices = ["1.99", "4.99", "9.99", "19.99", "49.99", "79.99"];

    /// <summary>All offers of the makers, as soon as the cloud has answered.</summary>
    private IReadOnlyList<Row> offers = [];

    public override string Title => "Offers";

    public override int Place => 8;

    private static OfferController Offer => OfferController.Instance;

    private static CloudGateway Cloud => CloudGateway.Instance;

    public override void Look() => Online.Ask("look at offers", services => services.Tables.Scan("PL_DynamicOffers"), answer =>
    {
        offers = answer.Value?.Rows ?? [];
        Changed();
    });

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var payers = PayingPlayers.Instance;
        var sold = string.Join(" and ", payers.GetSaleProducts().Select(one => one.Description));
        yield return new DeveloperLine(
            $"{Cloud.PurchasedKinds.Count} purchases, the highest at ${payers.HighestPaidPrice}. A sale shows {sold}",
            "forget",
            Forget
        );
        foreach (var price in Prices)
            yield return new DeveloperLine($"   has bought something for ${price}", "add", () => Add(price));
        yield return new DeveloperLine("Choose an offer by them", "choose", () =>
            Begin(UserProfile.Instance.MakeOffer)
        );
        if (Cloud.OwnOffer.Id > 0)
            yield return new DeveloperLine(DescribeOffer(), "end", Cloud.EndOfferPhase);
        foreach (var row in offers)
            yield return new DeveloperLine(
                $"   {row.Text("Title")}, ${row["Price"].Text}, {row.Text("Type")}",
                "begin",
                () => Begin(() => Cloud.GiveOffer(row.Number("OfferId")))
            );
    }

    private static string DescribeOffer()
    {
        var phase =
            Offer.IsOfferAvailable ? "is sold"
            : Offer.IsOfferAnnounced ? "is announced"
            : "is over";
        var left = Countdown.Write(TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime));
        return $"{Offer.OfferTitle} {phase}, {left} left, bought {Offer.CurrentPurchaseCount} times";
    }

    /// <summary>Adds a purchase to the player's history in the cloud. It costs and brings nothing.</summary>
    private static void Add(string price)
    {
        if (PurchaseManager.Instance.Products.Find(one => one.BasePriceText == price) is not { } product)
            return;
        var row = new Row
        {
            ["Order_Id"] = $"{Mark}{Guid.NewGuid():N}",
            ["Unique_Id"] = UserProfile.PlayerId,
            ["InAppType"] = product.Description,
            ["PurchaseDate"] = DateText.Write(Clock.Utc),
        };
        Settings.CountUp(UserProfile.BuysKey);
        Online.Ask("add a purchase", services => services.Tables.Save(Purchases, row), _ => Cloud.FetchPurchases());
    }

    /// <summary>Takes away the purchases that were added here.</summary>
    private static void Forget()
    {
        var key = new Row { ["Unique_Id"] = UserProfile.PlayerId };
        Online.Ask(
            "forget purchases",
            async services =>
            {
                var page = await services.Tables.Query(Purchases, "Unique_Id-index", key).ConfigureAwait(false);
                foreach (
                    var order in page
                        .Rows.Select(row => row.Text("Order_Id"))
                        .Where(order => order.StartsWith(Mark, StringComparison.Ordinal))
                )
                    await services.Tables.Delete(Purchases, new Row { ["Order_Id"] = order }).ConfigureAwait(false);
            },
            _ =>
            {
                Settings.Delete(PayingPlayers.HighestKey);
                Cloud.FetchPurchases();
            }
        );
    }

    /// <summary>
    /// Begins an offer. A player can have one a day, so today's offer is ended and its row deleted first.
    /// </summary>
    private static void Begin(Action begin)
    {
        var key = new Row
        {
            ["UniqueId"] = UserProfile.PlayerId,
            ["OfferDate"] = CloudSession
                .GetUtcNow()
                .ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture),
        };
        if (Offer.IsOfferAnnounced)
            Offer.EndCountdown();
        if (Offer.IsOfferAvailable)
            Cloud.EndOfferPhase();
        Online.Ask(
            "make room for an offer",
            services => services.Tables.Delete("PL_DynamicOffersIndividualsData", key),
            _ => begin()
        );
    }
}
