namespace Pelloria.Game;

/// <summary>Honey bees.</summary>
public abstract partial class EditorLevel
{
    public string HoneyBeeCount = "";
    public readonly List<string> HoneyBeeTexts = Of(BeeRows, "0"), HoneyBeeHits = Of(BeeRows, "0"), HoneyBeeThrows = Of(BeeRows, "0"),
        HoneyBeeJarCounts = Of(BeeRows, "0"), HoneyBeeJarColumns = Of(BeeRows, "-1");
}

internal sealed partial class DocumentReader
{
    private void LoadBees()
    {
        if (document.ElementOrNull("HoneyBee") is not { } hive) return;
        var bees = hive.Elements("BeeCount").Take(EditorLevel.BeeRows).ToArray();
        level.HoneyBeeCount = Text(bees.Length);
        foreach (var (i, bee) in bees.Index())
        {
            var parts = bee.Value.Split('_');
            if (parts.Length < 3) throw new LevelException("HoneyBee/BeeCount", $"\"{bee.Value}\" needs three parts");
            level.HoneyBeeTexts[i] = bee.Value;
            (level.HoneyBeeHits[i], level.HoneyBeeThrows[i], level.HoneyBeeJarCounts[i]) = (parts[0], parts[1], parts[2]);
            if (parts.Length > 3) level.HoneyBeeJarColumns[i] = parts[3];
        }
    }
}

public sealed partial class GameEditor
{
    private void HoneyBeeWindow()
    {
        if (Press(0, 0, 50, "Back", 17)) Open(EditorScreen.Extras);
        Label(70, 2, 200, "Enter Total HoneyBee Count  --> ");
        Field(270, 2, 40, ref HoneyBeeCount, 2);
        Label(340, 2, 130, "Use \"/\" For Interval");
        var bees = Math.Clamp(HoneyBeeCount.ToIntOrDefault(0), 0, BeeRows);
        if (bees > 0)
            SlotRows(20, 25, 260, ref slotScroll, bees,
                [new("HoneyBee", HoneyBeeHits, Width: 50), new("Throw H_Comb", HoneyBeeThrows, Width: 70), new("On H_Comb", HoneyBeeJarCounts, Most: 20, Width: 110), new("HCombColumns", HoneyBeeJarColumns, Most: 20, Width: 110)], numbers: 20);
        for (var bee = 0; bee < BeeRows; bee++)
            HoneyBeeTexts[bee] = bee < bees ? $"{Given(HoneyBeeHits, bee, "0")}_{Given(HoneyBeeThrows, bee, "0")}_{Given(HoneyBeeJarCounts, bee, "0")}_{Given(HoneyBeeJarColumns, bee, "-1")}" : "0";
    }

    private static string Given(List<string> texts, int i, string otherwise) => texts[i].Length > 0 ? texts[i] : otherwise;
}
