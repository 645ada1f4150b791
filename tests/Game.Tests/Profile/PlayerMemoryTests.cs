using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>What the game remembers of its player without storing it ends when another one takes over.</summary>
public sealed class PlayerMemoryTests : StageTest
{
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Static fields that are not the player's, or are their files, each under its owner. Constants need no line, and
    /// neither do objects of the scene, which end with it.
    /// </summary>
    private static readonly string[] Others =
    [
        // The player's files and settings, which ProfileSwitch reads anew.
        "EventLevels: Count, LastUnlocked, Records",
        "LevelRecords: Road",
        "OwnedPowers: All",
        "PlayingDays: first",
        "SocialAccount: Id",
        "UserProfile: CurrentLevel, LastUnlockedLevel, PlayerId, TotalLevels",
        "Wallet: Balance",
        // Who plays here, and who is about to.
        "CurrentLogin: isAccountUnknown, latestNumber",
        "DeviceHandover: AwaitsFirstSync, Count, HasReturned",
        // What the cloud was last asked for. The synchronisation after a login begins it anew.
        "ChosenLeagueTournament: Id, Kind",
        "EventSearchSchedule: isSearchRequested, lastSearchTime, nextUnlockLevel",
        "GhostSearch: Found",
        "LeagueSearch: Announced",
        "LeagueTournaments: CurrentKind",
        "LevelComparison: hasRun",
        "NewEpisodes: HasCloudAnswered, isChecking, waiting",
        "SyncState: HasCompleted, IsPending",
        // The makers, for all players.
        "ClipFrequency: levelsPerClip",
        "GameUpdateOffer: newVersion",
        "GameUpdateScreen: IsPending",
        "LevelFixes: IncludedVersion",
        "OfferPopups: MaxPerSession",
        "SalePopupLimit: MaxShown",
        "Seasons: Gift",
        "TournamentRepeatTimes: NeededAfterWait, Wait",
        // The device and its files.
        "AudioManager: IsMusicOn, IsSoundOn",
        "BannerAdController: IsBannerExpected",
        "BuildInfo: DeviceKind, Platform, StorePage, Version",
        "ConsentController: Consent",
        "ConsentRegion: DeviceCurrency",
        "CrashNotes: Last",
        "DataEncryptor: knownKey",
        "DeviceLanguage: Name",
        "DeviceScreen: IsAlwaysUpright, Window",
        "LevelForms: FaultyForms",
        "LocalGameList: Games",
        "PhoneSystem: CallPackage",
        "PlayerErasure: RestartGame",
        "SpareMemory: GiveBack",
        "StorePage: Address",
        "StorePrices: Currency",
        "SupportServer: Poster",
        "WebPage: Opener",
        // What the game has read of its own content.
        "BoardSprite: Folders",
        "HardLevels: RoadLevels",
        "PlayerAvatar: set",
        "Power: Boosts",
        "ProductCatalogue: Products, isRead",
        // A level, or all levels in turn.
        "ClickSwap: SelectedCell",
        "GhostFigure: LookNumber",
        "LevelMusic: nextTurn",
        "TasteWord: wordCount",
        // What is shown now, and ends by itself.
        "CloudWait: AllowsTouch",
        "CoinLabel: CoinsInFlight",
        "EarlyTaps: newButtonsFrame",
        "FirstRender: IsDone",
        "GamePause: Silenced, inputHold, openWindows, scaleAfterwards",
        "HeartsInFlight: Count",
        "HiddenRewards: AreHidden",
        "InputController: IsGateOpen",
        "OfferPhases: pause",
        "RightSidePanel: IsAnyOpen",
        "RoadGrowth: drawnLevels",
        "TimeSlicedWork: running",
        // Those who make and test the game.
        "DeveloperPanel: IsForDevelopers",
        "EditedLevel: Event, Form, chosen",
        "EditorSource: Chosen",
        "GameEditor: IsMakingLevels",
        "GameStart: StartsWithLevel, isOpenedForDeveloper",
        "GameSwitches: IsCloudEnabled, ShowsLessons",
        "IntroductionProgress: Level",
        "InventedWorld: Plans",
        "LevelDownloadScreen: chosenFolder",
        "LevelFiles: Folder",
        "LevelScoreboard: IsSwitchedOn",
        "LevelSource: OverrideDocument",
        "SmallLevelSelector: isOpen",
        "TestPurchases: AreEnabled",
    ];

    /// <summary>
    /// A failure names fields that are "new". Mark those that have something of the player with
    /// <see cref="PerPlayerAttribute"/>, and name the others above, under their owners.
    /// </summary>
    [Fact]
    public void Every_static_field_is_the_players_or_has_another_owner()
    {
        var unmarked = StaticFields
            .Where(field => IsChangeable(field) && !IsMarked(field))
            .GroupBy(field => field.DeclaringType!.Name, NameOf)
            .Select(type => $"{type.Key}: {string.Join(", ", type.Order(StringComparer.Ordinal))}")
            .ToList();
        List<string> differences =
        [
            .. unmarked.Except(Others).Select(one => $"new: {one}"),
            .. Others.Except(unmarked).Select(one => $"gone: {one}"),
        ];
        Assert.True(differences.Count == 0, string.Join('\n', differences));
    }

    [Fact]
    public void All_that_is_marked_begins_empty_and_does_so_again()
    {
        var marked = StaticFields.Where(IsMarked).ToList();
        Assert.NotEmpty(marked);
        Assert.Equal([], marked.Where(field => !IsEmpty(field)).Select(NameOf));

        foreach (var field in marked)
            Fill(field);
        Assert.Equal([], marked.Where(IsEmpty).Select(NameOf));
        PlayerMemory.Clear();
        Assert.Equal([], marked.Where(field => !IsEmpty(field)).Select(NameOf));
    }

    /// <summary>There it would do nothing.</summary>
    [Fact]
    public void No_field_of_an_object_is_marked()
    {
        var fields = Types.SelectMany(type => type.GetFields(BindingFlags.Instance | Any));
        Assert.Equal([], fields.Where(IsMarked).Select(NameOf));
    }

    private static IEnumerable<Type> Types =>
        typeof(PlayerMemory).Assembly.GetTypes().Where(type => !type.IsDefined(typeof(CompilerGeneratedAttribute)));

    private static IEnumerable<FieldInfo> StaticFields =>
        Types
            .Where(type => !type.ContainsGenericParameters)
            .SelectMany(type => type.GetFields(BindingFlags.Static | Any));

    private static bool IsMarked(FieldInfo field) => field.IsDefined(typeof(PerPlayerAttribute));

    /// <summary>Also true for a collection that nothing has filled yet: it is no constant table.</summary>
    private static bool IsChangeable(FieldInfo field)
    {
        var isEvent = field.DeclaringType!.GetEvent(field.Name, BindingFlags.Static | Any) is not null;
        if (field.IsLiteral || isEvent || field.FieldType.IsAssignableTo(typeof(EngineObject)))
            return false;
        var isCollection = field.GetValue(obj: null) is IEnumerable and not (string or Array);
        return !field.IsInitOnly || (isCollection && IsEmpty(field));
    }

    private static bool IsEmpty(FieldInfo field) =>
        field.GetValue(obj: null) switch
        {
            null => true,
            ValueType value => value.Equals(RuntimeHelpers.GetUninitializedObject(value.GetType())),
            IEnumerable items and not string => !items.Cast<object>().Any(),
            _ => false,
        };

    private static void Fill(FieldInfo field)
    {
        var type = field.FieldType;
        if (field.IsInitOnly)
            type.GetMethod("Add")!.Invoke(field.GetValue(obj: null), [Example(type.GetGenericArguments()[0])]);
        else
            field.SetValue(obj: null, Example(type));
    }

    private static object Example(Type type) =>
        type == typeof(bool) ? true
        : type == typeof(int) ? 7
        : type == typeof(string) ? "seven"
        : RuntimeHelpers.GetUninitializedObject(type == typeof(MapQueueEntry) ? typeof(QueuedWindow) : type);

    /// <summary>For a property with a field of its own, that is the property's name.</summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.Split('<', '>') is [_, var property, ..] ? property : field.Name;
}
