namespace Pelloria.Game;

/// <summary>Honey bees.</summary>
public abstract partial class EditorLevel
{
    public string HoneyBeeCount = "";
    public readonly List<string> HoneyBeereInfo = Of(BeeRows, "0"), hBee_Count = Of(BeeRows, "0"), hComb_Count = Of(BeeRows, "0"),
        OnhComb_Count = Of(BeeRows, "0"), hComb_Columns = Of(BeeRows, "-1");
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
            level.HoneyBeereInfo[i] = bee.Value;
            (level.hBee_Count[i], level.hComb_Count[i], level.OnhComb_Count[i]) = (parts[0], parts[1], parts[2]);
            if (parts.Length > 3) level.hComb_Columns[i] = parts[3];
        }
    }
}

public sealed partial class GameEditor
{
    private void honeyBeeWindow()
    {
        if (Press(0, 0, 50, "Back", 17)) Open(EditorScreen.extraScreen);
        Label(70, 2, 200, "Enter Total HoneyBee Count  --> ");
        Field(270, 2, 40, ref HoneyBeeCount, 2);
        Label(340, 2, 130, "Use \"/\" For Interval");
        var bees = Math.Clamp(HoneyBeeCount.TryParseInt(0), 0, BeeRows);
        if (bees > 0)
            SlotRows(20, 25, 260, ref slotScroll, bees,
                [new("HoneyBee", hBee_Count, Width: 50), new("Throw H_Comb", hComb_Count, Width: 70), new("On H_Comb", OnhComb_Count, Most: 20, Width: 110), new("HCombColumns", hComb_Columns, Most: 20, Width: 110)], numbers: 20);
        for (var bee = 0; bee < BeeRows; bee++)
            HoneyBeereInfo[bee] = bee < bees ? $"{Given(hBee_Count, bee, "0")}_{Given(hComb_Count, bee, "0")}_{Given(OnhComb_Count, bee, "0")}_{Given(hComb_Columns, bee, "-1")}" : "0";
    }

    private static string Given(List<string> texts, int i, string otherwise) => texts[i].Length > 0 ? texts[i] : otherwise;
}
