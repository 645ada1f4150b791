using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the season's sale or the starter pack over the shop, if one of them is due.</summary>
public sealed class SaleOverShop : Component
{
    /// <summary>Seconds until it opens, and between two tries.</summary>
    private const float Delay = 0.5f;

    protected override void OnEnable() => CallLater(nameof(OpenIfDue), Delay);

    private void OpenIfDue()
    {
        // The player may be buying something already: then the sale waits.
        if (!InputController.IsInputEnabled)
        {
            CallLater(nameof(OpenIfDue), Delay);
            return;
        }

        if (ScreenStack.Instance.PeekScreen() != Object)
            return;
        if (ThemeSalePopup.IsDue)
            ThemeSalePopup.OpenOver(place: "Shop Screen");
        else if (StarterPackController.Instance.IsDueInShop)
            StarterPackController.Instance.ShowInShop();
    }
}
