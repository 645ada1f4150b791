/*
 * Describes the cloud's tables as data: which attributes name a row, whether each is a text or a
 * number, and which indexes and projections a table has. The list is built once, when the class is
 * first used, and is then looked up by table name. CheckedTables calls Find before it passes a
 * request on, and TableRules checks keys and values against the CloudTable it gets back. So an
 * entry here decides which requests are refused, and a table without one cannot be reached through
 * CheckedTables.
 */
namespace Pelloria.Platform;

/// <summary>
/// All tables that the game knows. The world and the stand-ins for the cloud are made from this list.
/// </summary>
public static class CloudTables
{
    /// <summary>
    /// In each entry the first part is the key and the second, if there is one, the range key.
    /// PL_LevelData has both, so a Load needs Unique_Id as a text and LevelNo as a number, and
    /// nothing else. Index attributes may be missing from a row, but where present they must have
    /// the declared kind and not be empty. Names must differ: ToDictionary throws on a repeated
    /// one, and the class could then not be used at all.
    /// </summary>
    public static IReadOnlyDictionary<string, CloudTable> All { get; } = new CloudTable[]
    {
        // Players
        new("PL_UserProfile", Text("Unique_Id")) { Indexes = [new("FB_Id-index", Text("FB_Id"))] },
        new("PL_LevelData", Text("Unique_Id"), Number("LevelNo"))
        {
            // A player may have thousands of these rows.
            Projection = ["Unique_Id", "LevelNo", "LevelScore", "LevelStar"],
        },
        new("PL_Useremaildata", Text("Email_Id")),
        new("Personalizedata_DeleteReq_Info", Text("Unique_Id")),
        new("PL_SharingData", Text("Unique_Id"), Text("SharingDate")),
        new("DevicesInfo", Text("AdvertiseId")),
        new("PL_SupportData", Text("RegisterDate"), Text("Unique_Id")),
        new("SupportData", Text("GameName"), Text("RequestId")),

        // What players have bought, and what they were offered
        new("PL_Payinguserdetails", Text("Unique_Id")),
        new("PL_PurchaseDetails", Text("Order_Id")) { Indexes = [new("Unique_Id-index", Text("Unique_Id"))] },
        new("PL_ShopDetails", Text("Unique_Id"), Number("TotalShopOpenCount")),
        new("PL_CrossplatformBannerData", Text("Unique_Id"), Text("GameTitle")),
        new("PL_FacebookCampaignData", Text("UniqueId")),
        new("PL_SpotAdIndividualData", Text("UniqueId")),
        new("PL_DynamicOffersIndividualsData", Text("UniqueId"), Text("OfferDate")),
        new("PL_ConditionalOffersData", Text("UniqueId"), Text("OfferDate")),
        new("PL_StarterOffersData", Text("UniqueId"), Number("PopupViewed")),

        // Events
        new("PL_LevelTournament", Number("Id")),
        new("PL_TrophyTournament", Number("Id")),
        new("PL_GiftTournamentDetails", Number("Id")),
        new("PL_Tournaments", Text("Id"), Text("TournamentName")),
        new("PL_Seasontournaments", Text("Tournament_Id")),
        new("PL_BlastLeagueRewards", Text("LeagueType"), Number("Rank")),
        new("PL_StarLeagueRewards", Text("LeagueType"), Number("Rank")),

        // Players' places and scores in events
        new("PL_Tournamentslot", Text("Unique_Id"), Text("Tournament_Id"))
        {
            Indexes = [new("SlotTime-League-index", Text("SlotTime"), Text("League"))],
        },
        new("PL_SeasontournamentSlots", Text("Unique_Id"), Text("Tournament_Id"))
        {
            Indexes = [new("SlotNo-StartTime-index", Number("SlotNo"), Text("StartTime"))],
        },
        new("PL_Slot", Text("Unique_Id"), Text("Tournament_Id")),
        new("PL_StarTournamentslot", Text("Unique_Id"), Text("Tournament_Id")),

        // What the makers set for all players, and what the game counts over all of them
        new("PL_AdsData", Text("ConditionTitle")),
        new("PL_LevelConditionsData", Text("ConditionTitle")),
        new("PL_ThemeSaleConditionsData", Text("ConditionTitle")),
        new("PL_ConstantsData", Text("ConstantName")),
        new("PL_DynamicOffers", Number("OfferId")),
        new("PL_DynamicOffersAllData", Text("OfferTitle")),
        new("PL_EpisodeUpdate", Text("AppVersion"), Text("Platform")),
    }.ToDictionary(table => table.Name, StringComparer.Ordinal);

    /// <summary>
    /// Never returns null, so CheckedTables.Scan can call it just for the exception. Names are
    /// compared by ordinal, so "pl_adsdata" does not find PL_AdsData.
    /// </summary>
    public static CloudTable Find(string name) =>
        All.GetValueOrDefault(name)
        ?? throw new RequestFailedException(Outcome.Refused, $"There is no table \"{name}\"");

    /// <summary>
    /// A number under this attribute is refused, even if its digits would read the same as a text.
    /// </summary>
    private static KeyPart Text(string attribute) => new(attribute, IsNumber: false);

    /// <summary>
    /// TableRules compares such parts by value when it looks for repeated keys, so 1 and 1.0 clash
    /// in ReplaceRows.
    /// </summary>
    private static KeyPart Number(string attribute) => new(attribute, IsNumber: true);
}
