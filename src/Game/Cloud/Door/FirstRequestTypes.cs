using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Names the types that the first requests after a start run through, for <see cref="RequestWarmUp"/>. The list need
/// not be complete: a type that is missing here is compiled when it is first used, and the game stands still for a few
/// milliseconds then.
/// </summary>
internal static class FirstRequestTypes
{
    internal static Type[] All => [.. Services, .. Synchronisation, .. EventSearches];

    private static Type[] Services =>
    [
        typeof(Online), typeof(OpenRequests), typeof(RequestWorkers), typeof(ServiceMaker), typeof(InventedWorld),
        typeof(CloudBuild), typeof(Till), typeof(FriendsDesk), typeof(ClipAds), typeof(ReviewDesk),
        typeof(World), typeof(People), typeof(Platform.Letters), typeof(PostOffice), typeof(WorldMail),
        typeof(WorldWeb), typeof(MakersWeb), typeof(EventLog), typeof(FolderIdentity), typeof(CheckedTables),
        typeof(CheckedObjectStore), typeof(PurchaseLedger),
    ];

    /// <summary>The session begins, and the player's progress is synchronised.</summary>
    private static Type[] Synchronisation =>
    [
        typeof(CloudGateway), typeof(CloudAccess), typeof(CloudRow), typeof(TableReader), typeof(RepeatedRequest),
        typeof(MakersConstants), typeof(MendedLevels), typeof(NewEpisodes), typeof(PlayerIdentity),
        typeof(ProfileSync), typeof(ProfileExchange), typeof(ProfileValues), typeof(ProfileAdoption),
        typeof(ProfileAnswer), typeof(ProfileUpload), typeof(PendingChanges), typeof(PendingUpload),
        typeof(PendingChangeWriter), typeof(LevelRecordIds), typeof(LevelDownload), typeof(LevelComparison),
        typeof(LevelPages), typeof(WorkInFrames), typeof(LevelBatches), typeof(SyncEnd),
        typeof(AccountSync), typeof(AccountStore), typeof(AccountFinder), typeof(AccountInheritance),
        typeof(AccountMerge), typeof(RowCoins), typeof(CoinBook), typeof(CoinEntry), typeof(CoinLedger),
        typeof(CoinCount), typeof(CoinInheritance), typeof(ReportedRow), typeof(LevelRow), typeof(LevelMerge),
        typeof(RowMapper),
    ];

    private static Type[] EventSearches =>
    [
        typeof(EventSearch), typeof(EventAnnouncements), typeof(GiftEventSearch), typeof(LeagueSearch),
        typeof(LevelTournamentSearch), typeof(TrophyTournamentSearch),
    ];
}
