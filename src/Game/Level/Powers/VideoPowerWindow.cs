using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the power that a clip has brought. It is in the stock already, however the window is closed.</summary>
public sealed class VideoPowerWindow : Component, IWindow
{
    public ImageView? PowerImage;
    public TextView? PowerText;

    bool IWindow.HoldsLevel => true;

    private int shown;

    public void ShowPower(int power)
    {
        shown = power;
        var id = power.ToString(CultureInfo.InvariantCulture);
        if (PowerImage != null) PowerImage.Sprite = "power-" + id;
        if (PowerText != null) PowerText.SetTextById($"txt_pwrPurchseTitle{id}");
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning) LevelScreen.Instance.ReceivePower(shown);
    }
}
