using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the power that a clip has brought. It is in the stock already, however the window is closed.</summary>
public sealed class GamePlayVideoRewardPopup : Component, IWindow
{
    public ImageView? PowerImage;
    public TextView? txtPowerText;

    bool IWindow.HoldsLevel => true;

    private int shown;

    public void ShowPower(int power)
    {
        shown = power;
        var id = power.ToString(CultureInfo.InvariantCulture);
        if (PowerImage != null) PowerImage.Sprite = "power-" + id;
        if (txtPowerText != null) txtPowerText.setTextWithID($"txt_pwrPurchseTitle{id}", true);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (GamePlayUI.instance != null && GamePlayUI.instance.isGamePlay) GamePlayUI.instance.ReceivePower(shown);
    }
}
