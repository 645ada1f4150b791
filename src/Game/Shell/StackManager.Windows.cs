using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The windows that all rooms open: messages, thanks for a purchase, the shop. And which window covers which.</summary>
public partial class StackManager
{
    private const string RemoveAdsProduct = "com.talmesh.pelloria.removeads";

    // ---- Planes ----

    /// <summary>Planes of windows: those opened later are higher. Loading screens lie at 200 in the main scene.</summary>
    private const int FirstPlane = 1, PlaneOfOrder = 100, HighestPlane = 199;

    /// <summary>Makes a window lie above all that is open, and below those with an order of their own.</summary>
    private static void GiveOwnPlane(SceneObject window)
    {
        var highest = FirstPlane - 1;
        if (window.Parent is { } canvas)
            foreach (var other in canvas.Children)
                if (other != window && other.ActiveSelf && other.Get<SortingGroup>() is { Plane: < PlaneOfOrder } group)
                    highest = Math.Max(highest, group.Plane);
        window.GetOrAdd<SortingGroup>().Plane = (byte)Math.Min(highest + 1, PlaneOfOrder - 1);
    }

    /// <summary>Lifts a window above the normal ones, whatever opens after it.</summary>
    public static void DrawAbove(SceneObject window, int order) =>
        window.GetOrAdd<SortingGroup>().Plane = (byte)Math.Clamp(PlaneOfOrder + order, PlaneOfOrder, HighestPlane);

    // ---- Messages ----

    /// <summary>Above every other window: without a connection nothing else can go on.</summary>
    private const int NoInternetOrder = 20;

    /// <summary>Tells the player something in a window of its own; both texts go by their ids.</summary>
    public void ShowMessage(string titleID, string messageID, bool doSetAsLastSibling)
    {
        const string NoInternet = "msg_internet";
        if (messageID == NoInternet) Analytics.Instance.LogScreenName("connection_error");
        else if (titleID == "txt_inapp_fail") Analytics.Instance.LogScreenName("purchase_failed");
        var window = SpawnUIScreen(ScreenNames.CommonPopup, false, 0.7f);
        if (window == null) return;
        var popup = window.Require<CommonPopup>();
        if (popup.txtTitle != null) popup.txtTitle.Text = LocaleManager.instance.GetTextFromID(titleID);
        if (popup.txtContent != null) popup.txtContent.Text = LocaleManager.instance.GetTextFromID(messageID);
        if (doSetAsLastSibling) window.SetLastSibling();
        if (messageID == NoInternet) DrawAbove(window, NoInternetOrder);
    }

    // ---- Shop ----

    public void OpenShopScreen(string lastscreen)
    {
        ShopScreen.lastScreen = lastscreen;
        var shop = SpawnUIScreen(OfferController.Instance.isOfferAvailable ? "ShopScreen_4" : "ShopScreen_0", false, 0);
        if (shop == null) return;
        shop.Name = ScreenNames.ShopScreen;
        shop.AnchoredPosition3 = new Vector3(0, 0, -1500);
    }

    public IEnumerator<Wait> ShowInappSuccessWithDelay(SkuData skuData)
    {
        // What a new installation gets back is no news to the player.
        if (InAppDataManager.Instance.CalledFromAwake) yield break;
        InputController.instance.DisableInputForDelay(1.5f);
        yield return Wait.Seconds(1.25f);
        var window = SpawnUIScreen(ScreenNames.PurchaseSuccess, false, 0);
        if (window != null)
        {
            var popup = window.GetOrAdd<PurchaseSuccess>();
            popup.isFromRemoveAds |= skuData.sku == RemoveAdsProduct;
            popup.ProductId = skuData.sku;
            window.AnchoredPosition3 = new Vector3(0, 0, -3000);
        }

        HandRescueOver(window);
    }

    public void ShowInappSuccess(bool doSetAsLastSibling)
    {
        var window = SpawnUIScreen(ScreenNames.PurchaseSuccess, false, 0);
        if (window == null) Log.Info("Common popup is null...");
        else if (doSetAsLastSibling) window.SetLastSibling();
        HandRescueOver(window);
    }

    private void HandRescueOver(SceneObject? window)
    {
        if (window != null) window.GetOrAdd<PurchaseSuccess>().doOpenRescue = doOpenRescueAfterSuccess;
        doOpenRescueAfterSuccess = false;
    }

    // ---- Introduction ----

    /// <summary>Shows the map for a moment and goes on to the board.</summary>
    public IEnumerator<Wait> StartIntroAnim()
    {
        yield return Wait.Seconds(1);
        SpawnUIScreen(ScreenNames.EpisodeScreen, true, 2);
        yield return Wait.EndOfFrame;
        EpisodeScreenManager.IntroAnimationRunning = true;
        var map = EpisodeScreenManager.instance;
        if (map != null) map.StopRoutine("StateManager");
        yield return Wait.Seconds(1);
        if (map != null && map.Object.Get<GroupAlpha>() is { } group)
        {
            group.Alpha = 0;
            group.TakesTouches = false;
        }

        PopScreeen();
        SpawnUIScreen(ScreenNames.GamePlay, true, 0.7f);
        if (GamePlayUI.instance == null || GamePlayUI.instance.GamePlayRootPanel == null) yield break;
        var board = GamePlayUI.instance.GamePlayRootPanel!;
        board.Add<GameProcess>();
        board.Add<GamePlay>();
        board.Add<LevelReader>();
        board.Add<MatchIndicator>();
        if (LifeController.instance != null) LifeController.instance!.ReduceLife(1);
    }
}
