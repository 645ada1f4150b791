using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons of the boosts in the window before a level. Each is locked, chosen, or shows how many the player has. If
/// the player has none, it shows the price.
/// </summary>
/// <param name="panel">Has a button for each boost: "power-" and its number.</param>
internal sealed class BoostButtons(SceneObject? panel)
{
    /// <summary>Those that the panel has, shown or not.</summary>
    internal IEnumerable<SceneObject> All => Power.Boosts.Select(boost => Find(boost.Id)).OfType<SceneObject>();

    internal SceneObject? Find(int id) =>
        panel == null ? null : panel.Find(string.Create(CultureInfo.InvariantCulture, $"power-{id}"));

    internal void ShowPrice(int id, int price)
    {
        if (Find(id) is not { } button)
            return;
        // Seen once the boost is chosen: Show switches the sparkle around it on.
        button.ShowPart("particle_power/boost_tap_tablet", true);
        button.Require("add-button/txt-value").Require<TextView>().Text = price.ToString(CultureInfo.InvariantCulture);
    }

    internal void Show(BoostChoice boost)
    {
        if (Find(boost.PowerId) is not { ActiveInTree: true } button)
            return;
        var isChosen = boost.IsSelected;
        var count = boost.Count;
        var showsStock = !boost.IsLocked && !isChosen;

        button.ShowPart("img-locked", boost.IsLocked);
        button.ShowPart("img-selected", isChosen);
        button.ShowPart("particle_power", isChosen);
        button.ShowPart("add-button", showsStock && count < 1);
        button.ShowPart("count-button", showsStock && count > 0);
        if (button.Find("count-button/txt-count") is { } label)
            label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
        if (button.Find("checkmark") is { } tick)
            ShowTick(tick, isChosen);
    }

    private static void ShowTick(SceneObject tick, bool isChosen)
    {
        tick.SetActive(isChosen);
        if (isChosen)
            Tween.RestartAll(tick, "enable");
        else
            tick.LocalScale = Vector3.Zero;
    }
}
