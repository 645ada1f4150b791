using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's buttons for sales: when each of them is shown, and which window it opens.</summary>
public sealed class SaleButtons : MapListener
{
    /// <summary>
    /// Players who have bought more often than this in the sale for everybody no longer see its button.
    /// </summary>
    private const int MostPurchases = 5;

    public SceneObject? CommonSaleButton,
        SingleDaySaleButton;

    // ---- The sale for everybody ----

    /// <summary>
    /// Shows the button, if the sale runs today. <see cref="CommonSaleClock"/> hides it at the end.
    /// </summary>
    public void UpdateCommonSale()
    {
        if (UserProfile.PlayedEventName.Length > 0)
            return;
        var hasBoughtEnough = Settings.GetInt(CommonSale.CountKey) > MostPurchases;
        if (hasBoughtEnough)
        {
            ShowCommonSale(false);
            return;
        }

        if (TimeLeftOfCommonSale() is not { } timeLeft)
            return;
        var wholeSeconds = Math.Floor(timeLeft.TotalSeconds);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(wholeSeconds));
        ShowCommonSale(true);
    }

    internal void ShowCommonSale(bool isShown)
    {
        if (CommonSaleButton != null)
            CommonSaleButton.SetActive(isShown);
    }

    /// <returns>Null if today is not between the two dates that the makers have set.</returns>
    private static TimeSpan? TimeLeftOfCommonSale()
    {
        var config = FirebaseController.Instance.Config;
        // When the game starts there may be no dates yet. The map asks again when it is shown next.
        if (config == null || config.CommonSaleStart.Length == 0 || config.CommonSaleEnd.Length == 0)
            return null;
        var now = Clock.TrustedUtc;
        var end = DateText.Read(config.CommonSaleEnd);
        var isRunning = now >= DateText.Read(config.CommonSaleStart) && now <= end;
        return isRunning ? end - now : null;
    }

    public void OnCommonSaleButtonPressed(Button button) => this.TapOnMap(button, nameof(OpenCommonSale));

    public void OpenCommonSale()
    {
        if (CommonSaleClock.Instance.RemainingTime > 0)
            MapTaps.OpenWindow("CommonSaleShopScreen");
    }

    // ---- The one-time offer, whose button this edition never shows ----

    protected override void Listen() => OneTimeOfferManager.OnOfferChanged += HideOneTimeOffer;

    protected override void StopListening() => OneTimeOfferManager.OnOfferChanged -= HideOneTimeOffer;

    internal void HideOneTimeOffer() => Object.ShowPart("SafeArea/sale-container", false);

    /// <summary>
    /// Makes sure that the offer waits for its moment, as soon as the game has been loaded. Its button stays hidden.
    /// </summary>
    public void PrepareOneTimeOffer()
    {
        if (Object.ActiveInTree)
            StartRoutine(PrepareOneTimeOfferWhenLoaded());
    }

    private IEnumerator<Wait> PrepareOneTimeOfferWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        // The manager is made when somebody first asks for it. From then on it counts the player's sessions, until the
        // offer is due.
        _ = OneTimeOfferManager.Instance;
        HideOneTimeOffer();
    }

    public void OnSaleButtonPressed(Button button) => this.TapOnMap(button, nameof(OpenOneTimeOffer));

    /// <summary>Opens the shop of the offer, unless the offer has ended since the tap.</summary>
    public void OpenOneTimeOffer()
    {
        if (OneTimeOfferManager.Instance.IsRunning)
            MapTaps.OpenWindow("SuperSaleShopScreen");
    }

    // ---- The sales of a season and of a single day ----

    public void OnThemeSaleButtonPressed(Button button)
    {
        if (!MapTaps.TryTap(button))
            return;
        if (ThemeSale.MayBuyMore)
            CallLater(nameof(OpenThemeSale), GameUIController.TapDelay);
        else
            button.Object.SetActive(false);
    }

    public void OpenThemeSale() => MapTaps.OpenWindow("ThemeSale_paying_nonpaying");

    internal void HideSingleDaySale()
    {
        if (SingleDaySaleButton != null)
            SingleDaySaleButton.SetActive(false);
    }
}
