using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the buttons of the boosts: each is locked, chosen, or shows how many the player has. If the player has none,
/// it shows the price.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Has a button for each boost: "power-" and its number.</summary>
    public SceneObject? PowerContainer;

    /// <summary>The numbers of all boosts, from <see cref="PowerIds"/>.</summary>
    private static IEnumerable<int> BoostIds => Power.Boosts.Select(boost => boost.Id);

    protected override void OnCreate()
    {
        foreach (var id in BoostIds)
        {
            if (ButtonOf(id) is not { } button)
                continue;
            button.ShowPart("particle_power/boost_tap_tablet", true);
            button.Require("add-button/txt-value").Require<TextView>().Text = PriceOf(id)
                .ToString(CultureInfo.InvariantCulture);
        }
    }

    private void ShowBoostButton(int id)
    {
        if (ButtonOf(id) is not { ActiveInTree: true } button)
            return;
        var boost = ChoiceOf(id);
        var isUnlocked = boost is { IsLocked: false };
        var isChosen = boost is { IsChosen: true };
        var count = boost?.Count ?? OwnedPowers.CountOf(id);
        var showsStock = isUnlocked && !isChosen;

        button.ShowPart("img-locked", !isUnlocked);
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

    private SceneObject? ButtonOf(int id) =>
        PowerContainer == null ? null : PowerContainer.Find(string.Create(CultureInfo.InvariantCulture, $"power-{id}"));
}
