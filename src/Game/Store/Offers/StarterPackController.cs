using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the starter pack is offered: a cheap product for players who have never bought anything. Three such products take turns,
/// one each time the window is shown.
/// </summary>
public sealed class StarterPackController : Singleton<StarterPackController>
{
    /// <summary>Settings key: how often the window has been shown.</summary>
    private const string CountKey = "StartupOfferShowCount";

    /// <summary>The products are this with one of <see cref="Types"/>.</summary>
    private const string Products = "com.talmesh.pelloria.startupoffer";

    /// <summary>See <see cref="IsMadeAt"/>.</summary>
    private const int FirstLevel = 16, LastEarlyLevel = 60, FirstLateLevel = 101, Period = 80, Length = 40, PatientSessions = 4;

    private const float ShutTime = 1, Pause = 0.5f;

    private static readonly string[] Types = ["bundle1", "coin1", "coin2"];

    /// <summary>The shop, or the map, is still to show the pack in this session.</summary>
    private bool isNewInShop, isNewOnMap;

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
        if (UserProfile.Instance != null) CallLater(nameof(UpdateAvailability), Pause);
    }

    /// <summary>Called when a session begins, and when the cloud has told of purchases on other devices.</summary>
    public void UpdateAvailability()
    {
        var (level, session) = (UserProfile.LastUnlockedLevel, SessionManager.Instance.SessionCount);
        if (UserProfile.GetPurchaseCount() == 0 && IsMadeAt(level, session)) Begin(session);
        else Withdraw();
    }

    /// <summary>Offers the pack in this session: once in the shop, and in every second session also once on the map.</summary>
    internal void Begin(int session)
    {
        IsAvailable = isNewInShop = true;
        if (session % 2 == 0) isNewOnMap = true;
    }

    /// <summary>
    /// The pack is offered from level 16 to 60, and then from 102 to 140, from 182 to 220 and so on. Players who are still below level 16
    /// in their fourth session get it, too.
    /// </summary>
    public static bool IsMadeAt(int level, int session)
    {
        if (level <= LastEarlyLevel) return level >= FirstLevel || session >= PatientSessions;
        return (level - FirstLateLevel) % Period is > 0 and < Length;
    }

    public void ShowOnMap()
    {
        isNewOnMap = false;
        MapController.Enqueue(new MapQueueEntry("StartupScreen", true, PopupPriority.RuntimeCondition, typeof(StarterPackScreen),
            [new(nameof(StarterPackScreen.LastScreen), ScreenNames.Map)]));
    }

    public void ShowInShop()
    {
        isNewInShop = false;
        InputController.Instance.DisableInputFor(ShutTime);
        StartRoutine(OpenOverShop());
    }

    private static IEnumerator<Wait> OpenOverShop()
    {
        yield return Wait.Seconds(Pause);
        CountShow();
        var window = ScreenStack.Instance.OpenScreen("StartupScreen");
        if (window != null && window.Get<StarterPackScreen>() is { } screen) screen.LastScreen = ScreenNames.ShopScreen;
    }
}
