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

    /// <summary>The ids of the products are this with one of <see cref="Types"/>.</summary>
    private const string SkuStart = "com.talmesh.pelloria.startupoffer";

    /// <summary>The template of <see cref="StarterPackScreen"/>.</summary>
    private const string Window = "StartupScreen";

    private const float StartDelay = 0.5f;

    /// <summary>Seconds until the pack opens over the shop, and for which the input is shut meanwhile.</summary>
    private const float ShopDelay = 0.5f,
        ShutTime = 1;

    private static readonly string[] Types = ["bundle1", "coin1", "coin2"];

    /// <summary>The shop has yet to show the pack in this session.</summary>
    private bool isPendingInShop;

    /// <summary>The map has yet to show the pack in this session.</summary>
    private bool isPendingOnMap;

    /// <summary>A level has been won or lost since the game was started.</summary>
    public bool HasLevelEnded { get; private set; }

    /// <summary>The player may buy the pack.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>The shop shows the pack when it opens.</summary>
    public bool IsDueInShop => IsAvailable && isPendingInShop;

    /// <summary>The map shows the pack after a level.</summary>
    public bool IsDueOnMap => IsAvailable && isPendingOnMap && HasLevelEnded;

    public static int GetShowCount() => Settings.GetInt(CountKey);

    public static void CountShow() => Settings.SetInt(CountKey, GetShowCount() + 1);

    /// <summary>The product whose turn it is, as reports name it.</summary>
    public static string CurrentType => Types[GetShowCount() % Types.Length];

    public static string SkuOf(string type) => SkuStart + type;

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
        var session = SessionManager.Instance.SessionCount;
        var isOffered = StarterPackTerms.IsOfferedAt(UserProfile.LastUnlockedLevel, session);
        if (isOffered && ShopCounts.Purchases == 0)
            Begin(session);
        else
            Withdraw();
    }

    /// <summary>
    /// Offers the pack in this session: once in the shop, and in every second session also once on the map.
    /// </summary>
    internal void Begin(int session)
    {
        IsAvailable = true;
        isPendingInShop = true;
        var isEverySecondSession = session % 2 == 0;
        if (isEverySecondSession)
            isPendingOnMap = true;
    }

    public void ShowOnMap()
    {
        isPendingOnMap = false;
        MapQueue.Enqueue(
            new QueuedWindow(Window, PopupPriority.Urgent, SetUp: window =>
                window.Require<StarterPackScreen>().OpenedFrom = ScreenNames.Map
            )
        );
    }

    public void ShowInShop()
    {
        isPendingInShop = false;
        InputController.Instance.DisableInputFor(ShutTime);
        StartRoutine(OpenOverShop());
    }

    private static IEnumerator<Wait> OpenOverShop()
    {
        yield return Wait.Seconds(ShopDelay);
        // The count chooses the product, so over the shop the next one has its turn already.
        CountShow();
        var window = ScreenStack.Instance.OpenScreen(Window);
        if (window != null && window.Get<StarterPackScreen>() is { } screen)
            screen.OpenedFrom = ScreenNames.ShopScreen;
    }
}
