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

    /// <summary>This window has shown a clip, and has not heard yet how it ended.</summary>
    private bool isClipAwaited;

    private static int Coins => FirebaseController.Instance.Config.CoinsForClipAfterFailedPurchase;

    protected override void OnEnable()
    {
        var coins = Coins.ToString(CultureInfo.InvariantCulture);
        if (DescriptionText != null)
            DescriptionText.SetFormattedTextById("txtInappVideo", new TextPlaceholder("###", coins));
        if (CoinsText != null)
            CoinsText.Text = "+" + coins;
        AdMobController.OnAdVideoCompleted += OnClipSeen;
        AdMobController.OnAdVideoFailed += OnClipFailed;
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnClipSeen;
        AdMobController.OnAdVideoFailed -= OnClipFailed;
    }

    public void OnVideoButtonPressed(Button button) => this.Tap(button, nameof(OnVideoButton));

    public void OnVideoButton() => isClipAwaited = ClipCoins.Show(AdMobController.AdPlacement.InAppFailCoins);

    private void OnClipFailed() => isClipAwaited = false;

    private void OnClipSeen()
    {
        if (!isClipAwaited || AdMobController.Instance.CurrentPlacement != AdMobController.AdPlacement.InAppFailCoins)
            return;
        isClipAwaited = false;
        ClipCoins.Pay(Coins, Object, closesWindow: true);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
