using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that shows which power an advertising clip has brought. The player has got it already, so it does not
/// matter how the window is closed.
/// </summary>
public sealed class VideoPowerWindow : Component, IWindow
{
    public ImageView? PowerImage;
    public TextView? PowerText;

    bool IWindow.PausesLevel => true;

    /// <summary>The power on the screen.</summary>
    private int shownPower;

    public void ShowPower(int power)
    {
        shownPower = power;
        var id = power.ToString(CultureInfo.InvariantCulture);
        if (PowerImage != null)
            PowerImage.Sprite = "power-" + id;
        // The texts spell their ids so.
        if (PowerText != null)
            PowerText.SetTextById($"txt_pwrPurchseTitle{id}");
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => NewPowers.ShowReceived(shownPower);
}
