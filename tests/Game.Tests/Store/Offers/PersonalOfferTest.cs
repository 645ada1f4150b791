using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Base of tests with an offer that the makers have prepared in the cloud. One player gets it: it is announced, two
/// hours later sold for a day, and then over.
/// </summary>
public abstract class PersonalOfferTest : DevicesTest
{
    protected const string Jar = "A jar of tests",
        Bundle = "test.spuserofferbundle14",
        Coins = "test.spuseroffercoins14";

    /// <summary>Tables of the cloud: the makers' offers, and what each player has been offered.</summary>
    protected const string Offers = "PL_DynamicOffers",
        OwnOffers = "PL_DynamicOffersIndividualsData";

    protected const int OfferId = 14;

    /// <summary>What the player's row holds when the offer is over: 100 more than before.</summary>
    protected const int EndedOfferId = 100 + OfferId;

    /// <summary>Hours from the announcement to the sale, and of the sale.</summary>
    protected const int CountdownHours = 2,
        SaleHours = 24;

    protected const double Hour = 3600,
        Day = 24 * Hour;

    /// <summary>What the offer has told the game: "announced", "sold" and "over".</summary>
    private readonly List<string> events = [];

    protected static OfferController Offer => OfferController.Instance;

    protected static ITables Tables => Online.Current.Services.Tables;

    protected static Row PlayerOffer => RowsOf(OwnOffers).Single();

    protected static void Put(string table, Row row) => Tables.ReplaceRows(table, [row]).Wait();

    protected static void ChangeOffer(string column, Value value) =>
        Tables.Save(Offers, new Row { ["OfferId"] = OfferId, [column] = value }).Wait();

    protected static IReadOnlyList<Row> RowsOf(string table) =>
        Tables.Query(table, null, new Row { ["UniqueId"] = UserProfile.PlayerId }).Result.Rows;

    /// <summary>
    /// Starts the game with an offer that the makers have prepared, and lets it talk to the cloud.
    /// </summary>
    /// <param name="after">Seconds since the game was played last.</param>
    protected void PlayOffers(double after = 0)
    {
        if (after > 0)
            Time.Advance(after);
        Play("a");

        ProductCatalogue.All.Clear();
        ProductCatalogue.All.AddRange([
            new CatalogueProduct
            {
                Sku = "jar",
                BasePriceText = "1.99",
                CloudName = Jar,
            },
            new CatalogueProduct { Sku = Bundle, Price = "$4.99" },
            new CatalogueProduct { Sku = Coins, Price = "$4.99" },
        ]);
        Put(
            Offers,
            new Row
            {
                ["OfferId"] = OfferId,
                ["Type"] = "Both",
                ["Sku"] = $"{Bundle},{Coins}",
                ["Title"] = "Sweet",
                ["DynamoDBName"] = "Jar",
                ["Hours"] = SaleHours,
                ["CountdownHours"] = CountdownHours,
                ["Coins"] = 160,
                ["CoinDiscountValue"] = 50,
                ["BundleCoins"] = 90,
                ["DiscountValue"] = 40,
                ["HammerPower"] = 3,
                ["InfiniteLife"] = 2,
            }
        );
        OfferController.OnPhaseChanged += () =>
            events.Add(
                Offer.IsOfferAnnounced ? "announced"
                : Offer.IsOfferOnSale ? "sold"
                : "over"
            );
        Sync();
    }

    /// <summary>The makers give the player the offer at once, whatever they have bought.</summary>
    protected void GiveOffer()
    {
        CloudOffer.Grant(OfferId);
        Stage.Run(0.2f);
    }

    /// <summary>The cloud knows of a purchase that the player has made.</summary>
    protected void AddPurchase(string description)
    {
        Settings.SetInt("TotalInAppCount", 1);
        Put(
            "PL_PurchaseDetails",
            new Row
            {
                ["Order_Id"] = $"order {description}",
                ["Unique_Id"] = UserProfile.PlayerId,
                ["InAppType"] = description,
                ["PurchaseDate"] = DateText.Write(Time.UtcNow),
            }
        );
    }

    /// <summary>What the offer has told the game since the last call, such as "announced over sold".</summary>
    protected string TakeEvents()
    {
        var all = string.Join(' ', events);
        events.Clear();
        return all;
    }
}
