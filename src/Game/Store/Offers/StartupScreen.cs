using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the starter pack, on the map and over the shop.</summary>
public sealed class StartupScreen : Component
{
    /// <summary>Where it was opened from. Whoever opens it says so.</summary>
    public string lastScreen = "";

    public ProductView? view;

    /// <summary>The frame, and how high it is without cards for powers.</summary>
    public SceneObject? frame;

    public float heightOfCoins;

    /// <summary>What is shown, and what of it was bought.</summary>
    private string type = "", boughtType = "";

    private float openedAt;

    protected override void OnEnable()
    {
        InAppDataManager.OnPurchaseCompleted += OnPurchaseCompletedEvent;
        Analytics.Instance.LogScreenName("offer_startup");
        openedAt = Clock.Real;
        type = StartupOfferController.CurrentType;
        if (view == null || InAppDataManager.Instance.GetSkuDataForKey(StartupOfferController.SkuOf(type)) is not { } product) return;
        if (frame != null && !product.IsBundle) frame.Rect!.SetSize(frame.Rect.Size with { Y = heightOfCoins });
        view.Show(product);
    }

    protected override void OnStart()
    {
        if (lastScreen == ScreenNames.EpisodeScreen) StartupOfferController.UpdateOfferShowCount();
    }

    protected override void OnDisable()
    {
        InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;
        if (!Constants.AWSSync || !DataBaseManager.HasInstance) return;
        var profile = UserProfile.instance;
        DataBaseManager.instance.InsertUserShopDetails(lastScreen, MathF.Ceiling(Clock.Real - openedAt), boughtType, profile.GetShopCountBeforePurchase(), "Startup Offer Screen");
        if (boughtType.Length > 0) profile.ResetShopCountOnPurchase();
        DataBaseManager.instance.InsertStarterOfferData(type, boughtType.Length > 0 ? 1 : 0);
    }

    public void OnBuyButtonPressed(Button button) => this.Buy(button);

    /// <summary>Every open screen hears it.</summary>
    public void OnPurchaseCompletedEvent(string product, bool isDone)
    {
        InputController.instance.EnableInput();
        var isOnTop = StackManager.instance.PeekScreen() == Object;
        if (!isDone && isOnTop) StackManager.instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
        if (!isDone || product != StartupOfferController.SkuOf(type)) return;
        boughtType = InAppDataManager.Instance.GetSkuDataForKey(product)?.inappdescription ?? "";
        if (isOnTop) OnClose();
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
