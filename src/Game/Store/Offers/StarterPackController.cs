using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The starter pack, for players who have never bought anything. Three products take turns.</summary>
public sealed class StarterPackController : Singleton<StarterPackController>
{
    private const string CountKey = "StartupOfferShowCount", Products = "com.talmesh.pelloria.startupoffer";
    private const int FirstLevel = 16, LastEarlyLevel = 60, FirstLateLevel = 101, Period = 80, Length = 40, PatientSessions = 4;
    private const float ShutTime = 1, Pause = 0.5f;

    private static readonly string[] Types = ["bundle1", "coin1", "coin2"];

    /// <summary>It has not been shown there yet in this session.</summary>
    private bool isNewInShop, isNewOnMap;

    /// <summary>A level has been won or lost in this run.</summary>
    public bool HasLevelEnded { get; private set; }

    public bool IsAvailable { get; private set; }

    /// <summary>The shop shows it when it opens.</summary>
    public bool IsDueInShop => IsAvailable && isNewInShop;

    /// <summary>The map shows it after a level.</summary>
    public bool IsDueOnMap => IsAvailable && isNewOnMap && HasLevelEnded;

    public static int GetShowCount() => Settings.GetInt(CountKey);

    public static void CountShow() => Settings.SetInt(CountKey, GetShowCount() + 1);

    /// <summary>Whose turn it is, as reports name it.</summary>
    public static string CurrentType => Types[GetShowCount() % Types.Length];

    public static string SkuOf(string type) => Products + type;

    /// <summary>It is for those who have never bought anything.</summary>
    public static void Bought(BoughtProduct purchase) => Instance.Withdraw();

    public void Withdraw() => IsAvailable = false;

    public void NoteLevelEnd() => HasLevelEnded = true;

    protected override void OnStart()
    {
        if (UserProfile.Instance != null) CallLater(nameof(UpdateAvailability), Pause);
    }

    /// <summary>A session begins, or the player's purchases are known.</summary>
    public void UpdateAvailability()
    {
        var (level, session) = (UserProfile.LastUnlockedLevel, SessionManager.Instance.SessionCount);
        if (UserProfile.GetPurchaseCount() == 0 && IsMadeAt(level, session)) Begin(session);
        else Withdraw();
    }

    /// <summary>The shop shows it in every session, the map in every second one.</summary>
    internal void Begin(int session)
    {
        IsAvailable = isNewInShop = true;
        if (session % 2 == 0) isNewOnMap = true;
    }

    /// <summary>Early on, then for 40 levels of every 80; to those who take their time, from the beginning.</summary>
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
        if (ScreenStack.Instance.OpenScreen("StartupScreen") is { } window && window.Get<StarterPackScreen>() is { } screen) screen.LastScreen = ScreenNames.ShopScreen;
    }
}
