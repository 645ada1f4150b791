using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The starter pack, for players who have never bought anything. Three products take turns.</summary>
public sealed class StarterPackController : Singleton<StarterPackController>
{
    private const string CountKey = "StartupOfferShowCount", Products = "com.talmesh.pelloria.startupoffer";
    private const int FirstLevel = 16, LastEarlyLevel = 60, FirstLateLevel = 101, Period = 80, Length = 40, PatientSessions = 4;
    private const float ShutTime = 1, Pause = 0.5f;

    private static readonly string[] Types = ["bundle1", "coin1", "coin2"];

    /// <summary>A level has been won or lost in this run.</summary>
    public bool HasLevelEnded;

    public bool IsAvailable;

    /// <summary>The next visit to the shop, or to the map, shows it.</summary>
    public bool ShouldShowInShop, ShouldShowOnMap;

    public static int GetShowCount() => Settings.GetInt(CountKey);

    public static void CountShow() => Settings.SetInt(CountKey, GetShowCount() + 1);

    /// <summary>Whose turn it is, as reports name it.</summary>
    public static string CurrentType => Types[GetShowCount() % Types.Length];

    public static string SkuOf(string type) => Products + type;

    /// <summary>It is for those who have never bought anything.</summary>
    public static void Bought(BoughtProduct purchase) => Instance.IsAvailable = false;

    protected override void OnStart()
    {
        if (UserProfile.Instance != null) CallLater(nameof(UpdateAvailability), Pause);
    }

    /// <summary>A session begins, or the player's purchases are known.</summary>
    public void UpdateAvailability()
    {
        var (level, session) = (UserProfile.LastUnlockedLevel, SessionManager.Instance.SessionCount);
        IsAvailable = UserProfile.GetPurchaseCount() == 0 && IsMadeAt(level, session);
        if (!IsAvailable) return;
        ShouldShowInShop = true;
        if (session % 2 == 0) ShouldShowOnMap = true;
    }

    /// <summary>Early on, then for 40 levels of every 80; to those who take their time, from the beginning.</summary>
    public static bool IsMadeAt(int level, int session)
    {
        if (level <= LastEarlyLevel) return level >= FirstLevel || session >= PatientSessions;
        return (level - FirstLateLevel) % Period is > 0 and < Length;
    }

    public void ShowStarterPack(string lastScreen)
    {
        InputController.Instance.DisableInputFor(ShutTime);
        StartRoutine(Show(lastScreen));
    }

    private static IEnumerator<Wait> Show(string lastScreen)
    {
        yield return Wait.Seconds(Pause);
        CountShow();
        if (ScreenStack.Instance.OpenScreen("StartupScreen") is { } window && window.Get<StarterPackScreen>() is { } screen) screen.LastScreen = lastScreen;
    }
}
