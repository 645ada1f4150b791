using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>A new power or boost needs a part in many places. This names those that were forgotten.</summary>
public sealed class PowerPartsTests : WindowPlayTest
{
    private const string BoostButton = "SafeArea/BoostScreen-Content/MainContent/power-panel/power-",
        Card = "MainContent/PowerContainer/Power-";

    [Fact]
    public void Every_power_has_its_buttons_its_card_and_its_texts()
    {
        OpenMap(12);
        OpenLevelWindow();
        var boostWindow = Window;
        StartLevel();
        List<string> lacking = [];
        foreach (var power in typeof(PowerIds).GetFields())
        {
            var id = (int)power.GetRawConstantValue()!;
            // Only lessons have this one.
            if (id == PowerIds.Swap)
                continue;
            if (OwnedPowers.Find(id) is null)
                lacking.Add($"{power.Name}: row in Power.Bar.cs or Power.Boosts.cs");

            // Boosts have a button before the level, and need nothing in it.
            var isBoost = boostWindow.Find($"{BoostButton}{id}") is not null;
            if (!isBoost)
                lacking.AddRange(FindLackingInLevel(id).Select(part => $"{power.Name}: {part}"));
        }

        Assert.True(lacking.Count == 0, string.Join("\n", lacking));
    }

    private static IEnumerable<string> FindLackingInLevel(int id)
    {
        if (!Screen.PowerBar.Ids.Contains(id))
            yield return "button in BoostScreen.tpl, or IsInBar in its row";
        if (Screen.PowerBar.ButtonOf(id) is null)
            yield return "button in the bar of GamePlay.tpl";
        // The player has won enough levels to have all powers. Only the watering can comes with its levels, those with
        // flowers.
        if (Settings.GetInt(PowerStatus.Key(id)) == 0 && id != PowerIds.WateringCan)
            yield return "level that opens it";
        foreach (var text in new[] { $"txt_pwrPurchseTitle{id}", $"txt_pwrPurchse{id}" })
            if (LocaleManager.Instance.GetText(text).Length == 0)
                yield return $"{text} in strings-EN.xml";

        // The boss's rocket strikes without a choice of cells, so it has no card.
        if (id == PowerIds.Rocket)
            yield break;
        foreach (var way in new[] { "upright", "wide" })
            if (Screen.ArmedPowerCard!.Find($"{way}/{Card}{id}") is null)
                yield return $"picture on the card ({way}) of GamePlay.tpl";
    }
}
