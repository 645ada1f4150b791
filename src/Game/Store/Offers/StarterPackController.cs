using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the starter pack is offered: a cheap product for players who have never bought anything. Three such
/// products take turns, one each time the window is shown.
/// </summary>
public sealed class StarterPackController : Singleton<StarterPackController>
{
    /// <summary>Settings key: how often the window has been shown.</summary>
    private const string CountKey = "StartupOfferShowCount";

    /// <summary>The products are this with one of <see cref="Types"/>.</summary>
    private const string Products = "com.talmesh.pelloria.startupoffer";

    /// <summary>The levels between which the pack is offered first.</summary>
    private const int FirstLevel = 16,
        LastEarlyLevel = 60;

    /// <summary>From this session on, players who are still below <see cref="FirstLevel"/> get the pack, too.</summary>
    private const int SessionForSlowPlayers = 4;

    /// <summary>
    /// After this level the pack is offered again for some levels, and so on in every further period.
    /// </summary>
    private const int LevelBeforePeriods = 101;

    /// <summary>How many levels a period has. The pack is offered in those before <see cref="EndInPeriod"/>.</summary>
    private const int LevelsInPeriod = 80,
        EndInPeriod = 40;

    private const float StartDelay = 0.5f;

    /// <summary>Seconds until the pack opens over the shop, and for which the input is shut meanwhile.</summary>
    private const float ShopDelay = 0.5f,
        ShutTime = 1;

    private static readonly string[] Types = ["bundle1", "coin1", "coin2"];

    /// <summary>The shop, or the map, is still to show the pack in this session.</summary>
    private bool isNewInShop,
        isNewOnMap;

    /// <summary>A level has been won or lost since the game was started.</summary>
    public bool HasLevelEnded { get; private set; }

    /// <summary>The player may buy the pack.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>The shop shows it when it opens.</summary>
    public bool IsDueInShop => IsAvailable && isNewInShop;

    /// <summary>The map shows it after a level.</summary>
    public bool IsDueOnMap => IsAvailable && isNewOnMap && HasLevelEnded;

    public static int GetShowCount() => Settings.GetInt(CountKey);

    public static void CountShow() => Settings.SetInt(CountKey, GetShowCount() + 1);

    /// <summary>The product whose turn it is, as reports name it.</summary>
    public static string CurrentType => Types[GetShowCount() % Types.Length];

    public static string SkuOf(string type) => Products + type;

    /// <summary>Any purchase ends the offer.</summary>
    public static void Bought(BoughtProduct purchase) => Instance.Withdraw();

    public void Withdraw() => IsAvailable = false;

    public void NoteLevelEnd() => HasLevelEnded = true;

    protected override void OnStart()
    {
        if (UserProfile.Instance != null)
            CallLater(nameof(UpdateAvailability), StartDelay);
    }

    /// <summary>Called when a session begins, and when the cloud has told of purchases on other devices.</summary>
    public void UpdateAvailability()
    {
        var (level, session) = (UserProfile.LastUnlockedLevel, SessionManager.Instance.SessionCount);
        if (UserProfile.GetPurchaseCount() == 0 && IsOfferedAt(level, session))
            Begin(session);
        else
            Withdraw();
    }

    /// <summary>
    /// Offers the pack in this session: once in the shop, and in every second session also once on the map.
    /// </summary>
    internal void Begin(int session)
    {
        IsAvailable = isNewInShop = true;
        if (session % 2 == 0)
            isNewOnMap = true;
    }

    /// <summary>
    /// The pack is offered from level 16 to 60, and then from 102 to 140, from 182 to 220 and so on. Players who are
    /// still below level 16 in their fourth session get it, too.
    /// </summary>
    public static bool IsOfferedAt(int level, int session)
    {
        if (level <= LastEarlyLevel)
            return level >= FirstLevel || session >= SessionForSlowPlayers;
        // Below 0 between the early levels and the first period.
        var placeInPeriod = (level - LevelBeforePeriods) % LevelsInPeriod;
        return placeInPeriod is > 0 and < EndInPeriod;
    }

    public void ShowOnMap()
    {
        isNewOnMap = false;
        MapController.Enqueue(
            new MapQueueEntry(
                "StartupScreen",
                true,
                PopupPriority.RuntimeCondition,
                typeof(StarterPackScreen),
                [new(nameof(StarterPackScreen.LastScreen), ScreenNames.Map)]
            )
        );
    }

    public void ShowInShop()
    {
        isNewInShop = false;
        InputController.Instance.DisableInputFor(ShutTime);
        StartRoutine(OpenOverShop());
    }

    private static IEnumerator<Wait> OpenOverShop()
    {
        yield return Wait.Seconds(ShopDelay);
        CountShow();
        var window = ScreenStack.Instance.OpenScreen("StartupScreen");
        if (window != null && window.Get<StarterPackScreen>() is { } screen)
            screen.LastScreen = ScreenNames.ShopScreen;
    }
}
