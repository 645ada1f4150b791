using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Honey bees in the level editor. Each sits in a jar, and throws honey jars onto other cells when it is freed.
/// <para>This file has their settings in a level, how these are saved and read, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    internal const int MostBees = 30;

    public string HoneyBeeCount = "";

    /// <summary>Hits until the bee is free.</summary>
    public readonly List<string> HoneyBeeHits = ListOf(MostBees, "0");

    /// <summary>How many honey jars it makes.</summary>
    public readonly List<string> HoneyBeeThrows = ListOf(MostBees, "0");

    /// <summary>What these jars ask for.</summary>
    public readonly List<string> HoneyBeeJarCounts = ListOf(MostBees, "0");

    public readonly List<string> HoneyBeeJarColumns = ListOf(MostBees, FromTop.AnyColumn);

    /// <summary>
    /// The four lists above as a document has them: "5_3_2_-1", or "0" for no bee. Only this is saved. The open window
    /// writes it; until then it stays as it was read.
    /// </summary>
    public readonly List<string> HoneyBeeTexts = ListOf(MostBees, "0");
}

internal sealed partial class DocumentWriter
{
    private void WriteBees() =>
        root.Add(
            new XElement(
                "HoneyBee",
                level.HoneyBeeTexts.Where(bee => bee != "0").Select(bee => new XElement("BeeCount", bee))
            )
        );
}

internal sealed partial class DocumentReader
{
    private void LoadBees()
    {
        if (document.ElementOrNull("HoneyBee") is not { } hive)
            return;
        var bees = hive.Elements("BeeCount").Take(EditorLevel.MostBees).ToArray();
        level.HoneyBeeCount = Text(bees.Length);
        foreach (var (i, bee) in bees.Index())
        {
            var parts = bee.Value.Split('_');
            if (parts.Length < 3)
                throw new LevelException("HoneyBee/BeeCount", $"\"{bee.Value}\" needs three parts");
            level.HoneyBeeTexts[i] = bee.Value;
            (level.HoneyBeeHits[i], level.HoneyBeeThrows[i], level.HoneyBeeJarCounts[i]) = (
                parts[0],
                parts[1],
                parts[2]
            );
            if (parts.Length > 3)
                level.HoneyBeeJarColumns[i] = parts[3];
        }
    }
}

public sealed partial class GameEditor
{
    private void HoneyBeeWindow()
    {
        if (Press(0, 0, 50, "Back", 17))
            Open(EditorScreen.Extras);
        Label(70, 2, 200, "Enter Total HoneyBee Count  --> ");
        Field(270, 2, 40, ref HoneyBeeCount, 2);
        Label(340, 2, 130, "Use \"/\" For Interval");
        var bees = Math.Clamp(HoneyBeeCount.ToIntOrDefault(0), 0, MostBees);
        if (bees > 0)
            SlotRows(
                20,
                25,
                260,
                ref slotScroll,
                bees,
                [
                    new("HoneyBee", HoneyBeeHits, Width: 50),
                    new("Throw H_Comb", HoneyBeeThrows, Width: 70),
                    new("On H_Comb", HoneyBeeJarCounts, Most: 20, Width: 110),
                    new("HCombColumns", HoneyBeeJarColumns, Most: 20, Width: 110),
                ],
                numbers: 20
            );
        for (var bee = 0; bee < MostBees; bee++)
            HoneyBeeTexts[bee] = bee < bees ? TextOfBee(bee) : "0";
    }

    private string TextOfBee(int bee)
    {
        return $"{Or(HoneyBeeHits[bee], "0")}_{Or(HoneyBeeThrows[bee], "0")}_{Or(HoneyBeeJarCounts[bee], "0")}_{Or(HoneyBeeJarColumns[bee], FromTop.AnyColumn)}";

        static string Or(string text, string ifEmpty) => text.Length > 0 ? text : ifEmpty;
    }
}
