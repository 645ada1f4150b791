using System.Reflection;
using System.Runtime.CompilerServices;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Has everything that the first request needs compiled while the program starts. Otherwise the game would stand still
/// for a moment when it asks for something first.
/// </summary>
public static class RequestWarmUp
{
    private const BindingFlags OwnMembers =
        BindingFlags.Instance
        | BindingFlags.Static
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    /// <summary>
    /// What the first requests run through. The list need not be complete: a type that is missing here is compiled when
    /// it is first used, and the game stands still for a few milliseconds then.
    /// </summary>
    private static Type[] TypesOfFirstRequests => [.. Services, .. Synchronisation, .. EventSearches];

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
        typeof(WorkInFrames), typeof(LevelBatches), typeof(SyncEnd),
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

    /// <summary>Runs beside the start.</summary>
    public static Task Begin() =>
        Task.Run(() =>
        {
            foreach (var type in TypesOfFirstRequests)
            {
                Compile(type);
                // Routines and answers are types within it.
                foreach (var nested in type.GetNestedTypes(OwnMembers))
                    if (!nested.ContainsGenericParameters && !nested.IsSubclassOf(typeof(Delegate)))
                        Compile(nested);
            }

            // Reads the settings of the cloud, which are kept from then on.
            _ = CloudBuild.Cloud;
        });

    private static void Compile(Type type)
    {
        MethodBase[] methods = [.. type.GetConstructors(OwnMembers), .. type.GetMethods(OwnMembers)];
        foreach (var method in methods)
            if (!method.IsGenericMethod && !method.IsAbstract)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
