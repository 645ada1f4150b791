using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The store does not have what the player wanted: a clip with some coins makes up for it.</summary>
public sealed class InAppFailVideo : Component
{
    public TextView? DescriptionText, CoinsText;

    private bool isClipAwaited;

    private static int Coins => FirebaseController.Instance.Config.inapp_fail_video_coin;

    protected override void OnEnable()
    {
        var coins = Coins.ToString(CultureInfo.InvariantCulture);
        if (DescriptionText != null) DescriptionText.SetFormattedTextById("txtInappVideo", new TextPlaceholder("###", coins));
        if (CoinsText != null) CoinsText.Text = "+" + coins;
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
        if (!isClipAwaited || AdMobController.Instance.CurrentPlacement != AdMobController.AdPlacement.InAppFailCoins) return;
        isClipAwaited = false;
        ClipCoins.Pay(Coins, Object, true);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
