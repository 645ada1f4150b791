using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens when the store does not have the product that the player wanted to buy. It offers some coins for watching a
/// clip instead.
/// </summary>
public sealed class InAppFailVideo : Component
{
    public TextView? DescriptionText,
        CoinsText;

    private ClipCoins clip = null!;

    protected override void OnEnable()
    {
        var coins = FirebaseController.Instance.Config.CoinsForClipAfterFailedPurchase;
        clip = new ClipCoins(Object, AdMobController.AdPlacement.InAppFailCoins, coins, closesWindow: true);
        clip.Listen();
        ShowCoins(coins.ToString(CultureInfo.InvariantCulture));
    }

    private void ShowCoins(string coins)
    {
        if (DescriptionText != null)
            DescriptionText.SetFormattedTextById("txtInappVideo", coins);
        if (CoinsText != null)
            CoinsText.Text = "+" + coins;
    }

    protected override void OnDisable() => clip.StopListening();

    public void OnVideoButtonPressed(Button button) => this.Tap(button, nameof(OnVideoButton));

    public void OnVideoButton() => clip.ShowClip();

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
