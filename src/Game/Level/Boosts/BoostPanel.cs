using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The boosts in the window before a level. A tap chooses one that the player has, or takes the choice back. If the
/// player has none of them, the tap buys one, and the next tap gives it back.
/// </summary>
internal sealed class BoostPanel
{
    private readonly BoostChoices choices = new();
    private readonly BoostPurchases purchases;
    private readonly SceneObject window;
    private readonly string tapSound;

    /// <param name="panel">Has the buttons, see <see cref="BoostButtons"/>, and "blackbg" for
    /// <see cref="BoostHelp"/>.</param>
    /// <param name="prices">The window's own prices, see <see cref="BoostPurchases"/>.</param>
    internal BoostPanel(SceneObject window, SceneObject? panel, List<int> prices, string tapSound)
    {
        this.window = window;
        this.tapSound = tapSound;
        purchases = new BoostPurchases(prices);
        Buttons = new BoostButtons(panel);
        Help = new BoostHelp(panel == null ? null : panel.Find("blackbg"), Buttons);
        foreach (var boost in Power.Boosts)
            Buttons.ShowPrice(boost.Id, purchases.PriceOf(boost.Id));
    }

    internal BoostButtons Buttons { get; }

    internal BoostHelp Help { get; }

    /// <summary>All boosts of the window, chosen or not.</summary>
    internal List<BoostChoice> Offered => choices.All;

    internal void Open() => choices.ClearLastLevel();

    internal void Close()
    {
        purchases.Report();
        Offered.ForEach(boost => boost.FinalizePurchase());
        Help.Remove();
    }

    /// <summary>The player may own other boosts than before.</summary>
    internal void Refresh()
    {
        BoostLocks.UnlockIfDue();
        foreach (var boost in Power.Boosts)
            Buttons.Show(choices.Update(boost.Id));
    }

    internal void Tap(int id)
    {
        if (!InputController.IsInputEnabled || choices.Find(id) is not { IsLocked: false } boost)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);

        if (boost.IsSelected)
            Deselect(boost);
        else
            SelectOrBuy(boost);
    }

    private void Deselect(BoostChoice boost)
    {
        GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
        if (boost.IsJustBought)
            purchases.Refund(boost);
        else
            boost.Deselect();
        Buttons.Show(boost);
    }

    private void SelectOrBuy(BoostChoice boost)
    {
        window.PlaySound(tapSound);
        if (boost.Count > 0)
        {
            boost.Select();
        }
        else if (!purchases.TryBuy(boost))
        {
            OpenShop(boost.PowerId);
            return;
        }

        Help.FadeOut();
        Buttons.Show(boost);
    }

    /// <summary>
    /// The shop is told by a text which boost the player has too few coins for, such as "BoostScreen7".
    /// </summary>
    private static void OpenShop(int id) =>
        ShopScreen.Open(ScreenNames.BoostScreen + id.ToString(CultureInfo.InvariantCulture));

    /// <summary>Gives back all that was bought since the window opened.</summary>
    internal void RefundAll()
    {
        foreach (var boost in Offered.FindAll(boost => boost.IsJustBought))
        {
            purchases.Refund(boost);
            Buttons.Show(boost);
        }
    }

    /// <summary>Draws the free boost and gives it to the player.</summary>
    /// <returns>Its number, from <see cref="PowerIds"/>.</returns>
    internal int GrantFreeBoost(bool isBossLevel)
    {
        var hasRocket = choices.Find(PowerIds.RocketPop) is { IsSelected: true };
        var drawn = FreeBoost.PickAtRandom(isBossLevel, hasRocket);
        var boost = choices.Find(drawn)!;
        boost.AddFree();
        Buttons.Show(boost);
        return drawn;
    }
}
