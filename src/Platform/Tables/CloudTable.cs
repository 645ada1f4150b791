namespace Pelloria.Platform;

/// <summary>An attribute by which rows are found.</summary>
public sealed record KeyPart(string Name, bool IsNumber);

/// <summary>A second way to find the rows of a table.</summary>
public sealed record CloudIndex(string Name, KeyPart Key, KeyPart? Range);

/// <summary>
/// A table of the cloud: its key, a second part of it where several rows share the first, and its indexes.
/// </summary>
public sealed record CloudTable(string Name, KeyPart Key, KeyPart? Range, IReadOnlyList<CloudIndex> Indexes)
{
    /// <summary>
    /// What the rows of one player are read for; empty for all. The rest would only cost whoever has a slow line.
    /// </summary>
    public IReadOnlyList<string> Projection { get; init; } = [];

    public IEnumerable<KeyPart> Keys => Range is null ? [Key] : [Key, Range];

    /// <summary>The keys of the table itself, or of an index.</summary>
    public (KeyPart Key, KeyPart? Range) KeysOf(string? index)
    {
        if (index is null)
            return (Key, Range);
        var found = Indexes.FirstOrDefault(one => one.Name == index)
            ?? throw new NotDoneException(Outcome.Refused, $"{Name} has no index \"{index}\"");
        return (found.Key, found.Range);
    }

    /// <summary>The part of a row that names it.</summary>
    public Row KeyOf(Row row) => new(Keys.Select(part => KeyValuePair.Create(part.Name, row[part.Name])));
}

/// <summary>
/// All tables that the game knows. The world and the stand-ins for the cloud are made from this list.
/// </summary>
public static class CloudTables
{
    public static IReadOnlyDictionary<string, CloudTable> All { get; } = new[]
    {
        Table("PL_UserProfile", "Unique_Id", "", ("FB_Id-index", "FB_Id")),
        Table("PL_Payinguserdetails", "Unique_Id"),
        Table("Personalizedata_DeleteReq_Info", "Unique_Id"),
        Table("PL_LevelData", "Unique_Id", "LevelNo#") with { Projection = ["Unique_Id", "LevelNo", "LevelScore", "LevelStar"] },
        Table("PL_ShopDetails", "Unique_Id", "TotalShopOpenCount#"),
        Table("PL_SharingData", "Unique_Id", "SharingDate"),
        Table("PL_CrossplatformBannerData", "Unique_Id", "GameTitle"),
        Table("PL_Tournamentslot", "Unique_Id", "Tournament_Id", ("SlotTime-League-index", "SlotTime League")),
        Table("PL_SeasontournamentSlots", "Unique_Id", "Tournament_Id", ("SlotNo-StartTime-index", "SlotNo# StartTime")),
        Table("PL_Slot", "Unique_Id", "Tournament_Id"),
        Table("PL_StarTournamentslot", "Unique_Id", "Tournament_Id"),
        Table("PL_FacebookCampaignData", "UniqueId"),
        Table("PL_SpotAdIndividualData", "UniqueId"),
        Table("PL_DynamicOffersIndividualsData", "UniqueId", "OfferDate"),
        Table("PL_ConditionalOffersData", "UniqueId", "OfferDate"),
        Table("PL_StarterOffersData", "UniqueId", "PopupViewed#"),
        Table("PL_LevelTournament", "Id#"),
        Table("PL_TrophyTournament", "Id#"),
        Table("PL_GiftTournamentDetails", "Id#"),
        Table("PL_Tournaments", "Id", "TournamentName"),
        Table("PL_AdsData", "ConditionTitle"),
        Table("PL_LevelConditionsData", "ConditionTitle"),
        Table("PL_ThemeSaleConditionsData", "ConditionTitle"),
        Table("PL_BlastLeagueRewards", "LeagueType", "Rank#"),
        Table("PL_StarLeagueRewards", "LeagueType", "Rank#"),
        Table("PL_PurchaseDetails", "Order_Id", "", ("Unique_Id-index", "Unique_Id")),
        Table("PL_Seasontournaments", "Tournament_Id"),
        Table("PL_ConstantsData", "ConstantName"),
        Table("PL_DynamicOffers", "OfferId#"),
        Table("PL_DynamicOffersAllData", "OfferTitle"),
        Table("PL_EpisodeUpdate", "AppVersion", "Platform"),
        Table("PL_Useremaildata", "Email_Id"),
        Table("DevicesInfo", "AdvertiseId"),
        Table("PL_SupportData", "RegisterDate", "Unique_Id"),
        Table("SupportData", "GameName", "RequestId"),
    }.ToDictionary(table => table.Name, StringComparer.Ordinal);

    public static CloudTable Find(string name) =>
        All.GetValueOrDefault(name) ?? throw new NotDoneException(Outcome.Refused, $"There is no table \"{name}\"");

    /// <param name="key">A # behind the name of an attribute marks a number, here and in the others.</param>
    /// <param name="range">Empty if no two rows share a key.</param>
    /// <param name="indexes">The key of an index, and after a blank its range key if it has one.</param>
    private static CloudTable Table(
        string name,
        string key,
        string range = "",
        params (string Name, string Keys)[] indexes
    ) =>
        new(
            name,
            Part(key),
            range.Length == 0 ? null : Part(range),
            [.. indexes.Select(one => Index(one.Name, one.Keys))]
        );

    private static CloudIndex Index(string name, string keys)
    {
        var parts = Array.ConvertAll(keys.Split(' '), Part);
        return new CloudIndex(name, parts[0], parts.ElementAtOrDefault(1));
    }

    private static KeyPart Part(string name) => new(name.TrimEnd('#'), name.EndsWith('#'));
}
