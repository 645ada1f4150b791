using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The developer panel's tab for offers that are made to single players. It adds purchases to the player's history, as
/// the choice of an offer depends on them, and begins and ends offers at once.
/// </summary>
public sealed class OfferSection : DeveloperSection
{
    /// <summary>Ids of the orders that were added here begin like this, so that they can be deleted again.</summary>
    private const string AddedOrder = "tried-";

    /// <summary>Begins the lines of a list below its heading.</summary>
    private const string Indent = "   ";

    private static readonly string[] Prices = ["1.99", "4.99", "9.99", "19.99", "49.99", "79.99"];

    /// <summary>All offers of the makers, as soon as the cloud has answered.</summary>
    private IReadOnlyList<Row> offers = [];

    public override string Title => "Offers";

    public override int SortOrder => 8;

    private static OfferController Offer => OfferController.Instance;

    public override void Refresh() =>
        Online.Send(
            "look at offers",
            services => services.Tables.Scan(OfferLoading.AllOffersTable),
            answer =>
            {
                offers = answer.Value?.Rows ?? [];
                NotifyChanged();
            }
        );

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines() =>
        [
            new DeveloperLine(DescribePurchases(), "forget", DeleteAddedPurchases),
            .. Prices.Select(LineForPrice),
            new DeveloperLine("Choose an offer by them", "choose", () => ReplaceOffer(PersonalOffer.GrantByPurchases)),
            .. LinesForPresentOffer(),
            .. offers.Select(LineForOffer),
        ];

    private static DeveloperLine LineForPrice(string price) =>
        new($"{Indent}has bought something for ${price}", "add", () => AddPurchase(price));

    private static IEnumerable<DeveloperLine> LinesForPresentOffer() =>
        CloudOffer.Current.Id > 0 ? [new DeveloperLine(DescribeOffer(), "end", OfferPhases.EndPhase)] : [];

    private static DeveloperLine LineForOffer(Row offer)
    {
        var text = $"{Indent}{offer.Text("Title")}, ${offer["Price"].Text}, {offer.Text("Type")}";
        return new DeveloperLine(text, "begin", () => ReplaceOffer(() => CloudOffer.Grant(offer.Number("OfferId"))));
    }

    private static string DescribePurchases()
    {
        var payers = PayingPlayers.Instance;
        var sold = string.Join(" and ", payers.ChooseSaleProducts().Select(product => product.CloudName));
        var count = CloudPurchases.ProductNames.Count;
        return $"{count} purchases, the highest at ${payers.HighestPaidPrice}. A sale shows {sold}";
    }

    private static string DescribeOffer()
    {
        var phase =
            Offer.IsOfferOnSale ? "is sold"
            : Offer.IsOfferAnnounced ? "is announced"
            : "is over";
        var left = Countdown.Format(TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime));
        return $"{Offer.Goods.Title} {phase}, {left} left, bought {Offer.PurchaseCount} times";
    }

    /// <summary>Adds a purchase to the player's history in the cloud. It costs and brings nothing.</summary>
    private static void AddPurchase(string price)
    {
        var product = ProductCatalogue.All.Find(one => one.BasePriceText == price);
        if (product is null)
            return;
        var row = new Row
        {
            [PurchaseRow.OrderColumn] = $"{AddedOrder}{Guid.NewGuid():N}",
            [PurchaseRow.PlayerColumn] = UserProfile.PlayerId,
            [PurchaseRow.ProductColumn] = product.CloudName,
            [PurchaseRow.DateColumn] = DateText.Write(Clock.UtcNow),
        };
        Settings.Increment(ShopCounts.PurchasesKey);
        Online.Send(
            "add a purchase",
            services => services.Tables.Save(PurchaseUpload.Table, row),
            _ => CloudPurchases.Fetch()
        );
    }

    private static void DeleteAddedPurchases()
    {
        var player = new Row { [PurchaseRow.PlayerColumn] = UserProfile.PlayerId };
        Online.Send(
            "forget purchases",
            services => DeleteAddedOrders(services.Tables, player),
            _ =>
            {
                Settings.Delete(PayingPlayers.HighestKey);
                CloudPurchases.Fetch();
            }
        );
    }

    private static async Task DeleteAddedOrders(ITables tables, Row player)
    {
        var page = await tables.Query(PurchaseUpload.Table, PurchaseUpload.PlayerIndex, player).ConfigureAwait(false);
        var orders = page.Rows.Select(row => row.Text(PurchaseRow.OrderColumn));
        foreach (var order in orders.Where(one => one.StartsWith(AddedOrder, StringComparison.Ordinal)))
        {
            var key = new Row { [PurchaseRow.OrderColumn] = order };
            await tables.Delete(PurchaseUpload.Table, key).ConfigureAwait(false);
        }
    }

    /// <summary>
    /// Gives the player a new offer. They can have one a day, so today's offer is ended and its row deleted first.
    /// </summary>
    private static void ReplaceOffer(Action giveNewOffer)
    {
        var today = Clock.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var offerOfToday = new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = today };
        // An offer that is only announced must not be sold after that.
        if (Offer.IsOfferAnnounced)
            Offer.ClearPhase();
        else if (Offer.IsOfferOnSale)
            OfferPhases.EndPhase();
        Online.Send(
            "make room for an offer",
            services => services.Tables.Delete(OfferCounts.PlayerOfferTable, offerOfToday),
            _ => giveNewOffer()
        );
    }
}
