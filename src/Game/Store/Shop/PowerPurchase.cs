using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells some pieces of one power for coins. At present only the developer panel opens it: levels have
/// <see cref="LevelPowerPurchase"/>. Players with too few coins are sent to the shop, and come back here after it.
/// </summary>
public sealed class PowerPurchase : Component, IWindow
{
    private const float CloseDelay = 0.3f;

    /// <summary>Power.PriceOfThree is what they cost.</summary>
    private const int PiecesSold = 3;

    /// <summary>One of <see cref="PowerIds"/>.</summary>
    public int PowerId;

    public ImageView? Picture;
    public TextView? CountText,
        PriceText;

    /// <summary>The player has tapped the button to buy, so the window is about to close.</summary>
    private bool isClosing;

    private int Price => Power.Of(PowerId)?.PriceOfThree ?? Power.DefaultPriceOfThree;

    bool IWindow.PausesLevel => true;

    public static void Open(int powerId)
    {
        var window = ScreenStack.Instance.OpenScreen(nameof(PowerPurchase));
        if (window != null)
            window.Require<PowerPurchase>().PowerId = powerId;
    }

    protected override void OnStart()
    {
        if (Picture != null)
            Picture.Sprite = "power-" + PowerId.ToString(CultureInfo.InvariantCulture);
        if (CountText != null)
            CountText.Text = "x" + PiecesSold.ToString(CultureInfo.InvariantCulture);
        if (PriceText != null)
            PriceText.Text = Price.ToString(CultureInfo.InvariantCulture);
    }

    public void OnBuyButtonClick(Button button)
    {
        if (isClosing || !ButtonTaps.TryTap(button))
            return;
        isClosing = true;
        if (Wallet.Spend(Price))
        {
            // In the same frame as the coins are spent, so both changes are on disk together.
            AddPower();
            ShowNewCount();
            CallLater(nameof(OnClose), CloseDelay);
        }
        else
        {
            // This also closes the window.
            ShopDetour.Start(PowerId, Open);
        }
    }

    private void AddPower()
    {
        OwnedPowers.Add(PowerId, PiecesSold);
        NewestLevelCounts.AddCoinsSpent(Price);
    }

    /// <summary>The window below, a level or that before a level, shows how many powers the player has.</summary>
    private void ShowNewCount()
    {
        NewPowers.ShowBought(PowerId);
        BoostScreen.RefreshOpenWindow();
    }

    public void OnCloseClick(Button button)
    {
        if (!isClosing)
            this.CloseWithTap(button);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => HintFinder.ResumeHints();
}
