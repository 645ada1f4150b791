using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Names the types that the first requests after a start run through, so that <see cref="RequestWarmUp"/> compiles them
/// beforehand. Whoever adds a class to one of these steps adds it here, too. The list need not be complete: a type that
/// is missing is compiled when it is first used, and the game stands still for a few milliseconds then.
/// </summary>
internal static class FirstRequestTypes
{
    internal static Type[] All =>
        [
            .. TypesOfServices,
            .. TypesOfSession,
            .. TypesOfProfileSync,
            .. TypesOfLevelSync,
            .. TypesOfAccounts,
            .. TypesOfEventSearches,
        ];

    /// <summary><see cref="ServiceFactory"/> makes all services before the first request.</summary>
    private static Type[] TypesOfServices =>
    [
        typeof(Online), typeof(OpenRequests), typeof(RequestWorkers), typeof(ServiceFactory), typeof(InventedWorld),
        typeof(CloudBuild), typeof(LocalStore), typeof(LocalFriends), typeof(ClipAds), typeof(LocalReview),
        typeof(World), typeof(People), typeof(Letters), typeof(PostOffice), typeof(WorldMail),
        typeof(WorldWeb), typeof(HttpWeb), typeof(EventLog), typeof(FolderIdentity), typeof(CheckedTables),
        typeof(CheckedObjectStore), typeof(PurchaseLedger),
    ];

    /// <summary><see cref="CloudGateway"/> begins a session.</summary>
    private static Type[] TypesOfSession =>
    [
        typeof(CloudGateway), typeof(CloudAccess), typeof(CloudRow), typeof(TableReader), typeof(RetryingRequest),
        typeof(ServerConstants), typeof(LevelFixes), typeof(NewEpisodes), typeof(PlayerIdentity),
    ];

    /// <summary><see cref="ProfileSync"/> exchanges the player's row.</summary>
    private static Type[] TypesOfProfileSync =>
    [
        typeof(ProfileSync), typeof(ProfileExchange), typeof(ProfileValues), typeof(CommonProfileValues),
        typeof(ProfileAnswer), typeof(ProfileAdoption), typeof(ProfileUpload), typeof(PendingChanges),
        typeof(PendingUpload), typeof(PendingChangeWriter), typeof(LevelRecordIds),
    ];

    /// <summary><see cref="LevelDownload"/> then brings the player's levels.</summary>
    private static Type[] TypesOfLevelSync =>
    [
        typeof(LevelDownload), typeof(LevelComparison), typeof(LevelPages), typeof(TimeSlicedWork),
        typeof(LevelBatches), typeof(SyncCompletion),
    ];

    /// <summary>What both of them need: the player's rows, and the coins in them.</summary>
    private static Type[] TypesOfAccounts =>
    [
        typeof(AccountSync), typeof(AccountStore), typeof(AccountFinder), typeof(AccountMerge), typeof(AccountEnding),
        typeof(AccountInheritance), typeof(HeirRow), typeof(ReportedRow),
        typeof(CoinSync), typeof(DeviceCoins), typeof(CoinSyncState), typeof(CoinBook), typeof(CoinEntry),
        typeof(RowCoins), typeof(ReportedCoins), typeof(CoinInheritance),
        typeof(LevelRow), typeof(LevelMerge), typeof(RowMapper),
    ];

    /// <summary><see cref="EventSearch"/> looks for events that run.</summary>
    private static Type[] TypesOfEventSearches =>
    [
        typeof(EventSearch), typeof(EventAnnouncements), typeof(GiftEventSearch), typeof(LeagueSearch),
        typeof(LevelTournamentSearch), typeof(TrophyTournamentSearch),
    ];
}
