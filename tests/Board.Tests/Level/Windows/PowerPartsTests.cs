using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>A new power or boost needs a part in many places. This names those that were forgotten.</summary>
public sealed class PowerPartsTests : WindowPlayTest
{
    /// <summary>
    /// A new power or boost needs a part in many places. This names those that were forgotten.
    /// </summary>
    [Fact]
    public void Every_power_has_its_button_card_price_and_gift()
    {
        const string boostButton = "SafeArea/BoostScreen-Content/MainContent/power-panel/power-",
            card = "MainContent/PowerContainer/Power-";
        OpenMap(12);
        OpenLevelWindow();
        var window = Window;
        StartLevel();
        List<string> lacking = [];
        foreach (var power in typeof(PowerIds).GetFields())
        {
            var name = power.Name;
            var id = (int)power.GetRawConstantValue()!;
            if (id == PowerIds.Swap)
                continue;
            Need(OwnedPowers.Find(id) is not null, "row in Power.cs");

            // Boosts have a button before the level, and need nothing in it.
            if (window.Find($"{boostButton}{id}") is not null)
                continue;
            Need(Screen.PowerBar.Ids.Contains(id), "button in BoostScreen.tpl, or IsInBar in its row");
            Need(Screen.PowerBar.ButtonOf(id) is not null, "button in the bar of GamePlay.tpl");
            Need(Settings.GetInt(PowerStatus.Key(id)) != 0 || id == PowerIds.WateringCan, "level that opens it");
            Need(
                Templates
                    .Load("UIScreeens/PowerPurchase_Gameplay")!
                    .Spawn(Window)
                    .Require<LevelPowerPurchase>()
                    .Prices.Exists(price => price.StartsWith($"{id}:", StringComparison.Ordinal)),
                "price in PowerPurchase_Gameplay.tpl"
            );
            foreach (var text in (string[])["txt_pwrPurchseTitle", "txt_pwrPurchse"])
                Need(LocaleManager.Instance.GetText($"{text}{id}").Length > 0, $"{text}{id} in strings-EN.xml");
            // The boss's rocket strikes without a choice of cells.
            foreach (var way in (string[])["upright", "wide"])
                Need(
                    id == PowerIds.Rocket || Screen.ArmedPowerCard!.Find($"{way}/{card}{id}") is not null,
                    $"picture on the card ({way}) of GamePlay.tpl"
                );

            void Need(bool isThere, string what)
            {
                if (!isThere)
                    lacking.Add($"{name}: {what}");
            }
        }

        Assert.Empty(lacking);
    }
}
