using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button for the sale of the season. The developer panel shows it.</summary>
public sealed class ThemeSaleButton : Component
{
    /// <summary>Opens the sale. For players who have bought enough in it, the button goes instead.</summary>
    public void OnThemeSaleButtonPressed(Button button)
    {
        if (ThemeSale.MayBuyMore)
            this.Tap(button, nameof(OpenSale));
        else if (ButtonTaps.TryTap(button))
            button.Object.SetActive(false);
    }

    public void OpenSale() => MapTaps.OpenWindow("ThemeSale_paying_nonpaying");
}
