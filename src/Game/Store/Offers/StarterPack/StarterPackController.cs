using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the starter pack is offered: a cheap product for players who have never bought anything.
/// <see cref="StarterPackRotation"/> chooses the product.
/// </summary>
public sealed class StarterPackController : Singleton<StarterPackController>
{
    /// <summary>The template of <see cref="StarterPackScreen"/>.</summary>
    private const string Window = "StartupScreen";

    private const float StartDelay = 0.5f;

    /// <summary>Seconds until the pack opens over the shop, and for which the input is shut meanwhile.</summary>
    private const float ShopDelay = 0.5f,
        ShutTime = 1;

    /// <summary>The shop has yet to show the pack since <see cref="StartOffer"/>.</summary>
    [PerPlayer]
    private static bool isPendingInShop;

    /// <summary>The map has yet to show the pack since <see cref="StartOffer"/>.</summary>
    [PerPlayer]
    private static bool isPendingOnMap;

    /// <summary>
    /// Since the game was started, the player has come back from a level of the road, or from a tournament that they
    /// have to start over.
    /// </summary>
    [field: PerPlayer]
    public static bool HasLevelEnded { get; private set; }

    /// <summary>The player may buy the pack.</summary>
    [field: PerPlayer]
    public static bool IsAvailable { get; private set; }

    /// <summary>The shop shows the pack when it opens.</summary>
    public bool IsDueInShop => IsAvailable && isPendingInShop;

    /// <summary>The map shows the pack after a level.</summary>
    public bool IsDueOnMap => IsAvailable && isPendingOnMap && HasLevelEnded;

    /// <summary>Any purchase ends the offer.</summary>
    public static void OnBought(BoughtProduct purchase) => Instance.Withdraw();

    public void Withdraw() => IsAvailable = false;

    public void OnLevelEnded() => HasLevelEnded = true;

    protected override void OnStart()
    {
        if (UserProfile.Instance != null)
            CallLater(nameof(UpdateAvailability), StartDelay);
    }

    /// <summary>
    /// Called when a session begins, and after each synchronisation with the cloud, which may bring purchases of other
    /// devices.
    /// </summary>
    public void UpdateAvailability()
    {
        var session = SessionManager.Instance.SessionCount;
        var isOffered = StarterPackRules.IsOfferedAt(UserProfile.LastUnlockedLevel, session);
        if (isOffered && ShopCounts.Purchases == 0)
            StartOffer(session);
        else
            Withdraw();
    }

    /// <summary>
    /// Offers the pack once in the shop, and in every second session also once on the map. Each synchronisation with
    /// the cloud begins that anew.
    /// </summary>
    internal void StartOffer(int session)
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
        MapQueue.Enqueue(new QueuedWindow(Window, PopupPriority.Urgent, SetUp: OnShownOnMap));
    }

    private static void OnShownOnMap(SceneObject window)
    {
        window.Require<StarterPackScreen>().OpenedFrom = ScreenNames.Map;
        // Counted after the window has chosen its product: this one sells the pack whose turn it is.
        StarterPackRotation.CountShow();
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
        // Counted before the window chooses its product: over the shop it sells the pack after that.
        StarterPackRotation.CountShow();
        var window = ScreenStack.Instance.OpenScreen(Window);
        if (window != null && window.Get<StarterPackScreen>() is { } screen)
            screen.OpenedFrom = ScreenNames.ShopScreen;
    }
}
