/*
 * Runs the paid second chance after a loss. OnEnable sets the starting price and stops the
 * background, then OnStart raises the price, writes it on the button and pauses play. A tap goes
 * through CheckForCoinValue, which either takes the coins and schedules RescueComplete, or hands
 * over to OfferCoins when the balance is too low. The outcome reaches GamePlayUI through
 * OnGameRescueFinished, whose first argument is true only on the paid path.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers more moves, or seconds in a level against the clock, for coins after a loss. Closing it gives the level up.</summary>
public sealed class RescueScreen : Component, IWindow
{
    private const int FirstPrice = 12, PriceStep = 3;
    private const float PayTime = 2, CompleteDelay = 0.5f;

    /// <summary>
    /// The same field is shown on the button and charged on payment, so change it only before
    /// OnStart writes the text.
    /// </summary>
    public int coinsToRescue = FirstPrice;
    public TextView? txtCoinValue, title, txtOffer, txtExplanation;

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>An offer that was taken is settled by then.</summary>
    void IWindow.OnClosed()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.OnGameRescueFinished(false, false, false);
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("rescue");
        // OnStart adds to this value, so the reset has to come first.
        coinsToRescue = FirstPrice;
        var screen = GamePlayUI.instance!;
        screen.isRescueDone = false;
        InputController.instance.DisableInputForDelay(0.5f);
        if (screen.gameplayBG != null) screen.gameplayBG.Stop();
    }

    protected override void OnStart()
    {
        // Each rescue already used in the level adds 3: after two, the price is 12 + 3 * 2 = 18.
        // Without a board it stays at 12.
        if (GamePlay.instance != null) coinsToRescue += PriceStep * GamePlay.instance!.RescueUseCountInLevel;
        if (txtCoinValue != null) txtCoinValue.Text = coinsToRescue.ToString(CultureInfo.InvariantCulture);
        if (GamePlayUI.instance!.isGamePlay) GamePlayUI.instance!.isGamePaused = true;
        if (GamePlay.instance != null && GamePlay.instance!.mode == GamePlay.TimeMode) OfferSeconds();
    }

    private void OfferSeconds()
    {
        var seconds = (GamePlayUI.MovesForCoins * GamePlay.SecondsPerMove).ToString(CultureInfo.InvariantCulture);
        if (title != null) title.setTextWithID("txt_outtime", false);
        if (txtOffer != null) txtOffer.Text = "+" + seconds;
        if (txtExplanation != null) txtExplanation.setFormattedTextWithID("txt_moreSeconds", new TextFormation("###", seconds));
    }

    public void OnPlayOnButtonPress(Button button)
    {
        if (!InputController.canInput) return;
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.None, true);
        CheckForCoinValue();
    }

    /// <summary>
    /// A balance equal to the price is enough: 12 coins pay a price of 12.
    /// </summary>
    public void CheckForCoinValue()
    {
        if (UserProfile.CurrencyBalance < coinsToRescue)
        {
            OfferCoins();
            return;
        }

        // Input stays off for 2 seconds while RescueComplete runs after 0.5, so the check of
        // canInput turns away a second tap that would pay again.
        InputController.instance.DisableInputForDelay(PayTime);
        UserProfile.DeductCurrency(coinsToRescue, false, true);
        UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.TotalCoinsSpend, coinsToRescue);
        UserProfile.UpdateCurrencyBalance();
        Analytics.Instance.LogVirtualCurrencySpent(VirtualCurrency.Coin, "rescue", coinsToRescue);
        Settings.SetInt("RescueUsingGems", Settings.GetInt("RescueUsingGems") + 1);
        // The count has just been raised, so a stored 2 becomes 3 and this payment is the first to
        // set the property.
        if (Settings.GetInt("RescueUsingGems") > 2) Analytics.Instance.SetUserProperty(UserProperty.RescueUser, ">2");
        CallLater(nameof(RescueComplete), CompleteDelay);
    }

    /// <summary>Back to play. The offer is settled before the window closes: closing an open one declines it.</summary>
    public void RescueComplete()
    {
        var (screen, board, level) = (GamePlayUI.instance!, GamePlay.instance!, GameProcess.instance!);
        screen.HasWatchedVideoInRescue = screen.doShowTournamentRescue = true;
        level.isRescueUsed = true;
        level.isRescueUsedCount++;
        screen.OnGameRescueFinished(true, false, false);
        // These flags and the two below still describe the lost game, and are cleared before the
        // window closes and play resumes.
        board.gameOver = board.gameComplete = board.askedOnce = board.sugerCrushComplete = false;
        level.levelResultCalled = screen.isGamePaused = false;
        StackManager.instance.OnBackButtonPressed(true);
        screen.PlayGamePlayMusic();
        screen.ShowPowerPanel();
        screen.ShowSettingPanel();
        // Keep the hint steps last, since anything added after this return is skipped when there
        // is no indicator.
        if (MatchIndicator.instance == null) return;
        MatchIndicator.instance!.StopHint();
        MatchIndicator.instance!.StartHint();
    }

    public void OnCloseButtonPress(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose()
    {
        StackManager.instance.OnBackButtonPressed(true);
        GamePlayUI.instance!.OnGameRescueFinished(false, false, false);
    }

    /// <summary>The shop brings the offer back when it closes.</summary>
    private void OfferCoins()
    {
        // Without the shop's template this window stays open under the message, and the offer can
        // still be closed.
        if (!Templates.Exists("UIScreeens/ShopScreen_0"))
        {
            StackManager.instance.ShowMessage("txt_noCoins", "msg_noCoins", true);
            return;
        }

        InputController.instance.DisableInputForDelay(PayTime);
        StackManager.instance.PopScreeen();
        // The name passed tells the shop which screen to bring back. This object is destroyed
        // next, so the returning offer works out its price anew.
        StackManager.instance.OpenShopScreen(ScreenNames.RescueScreen);
        Destroy(Object);
    }
}
