using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// A honey bee in the level editor. It sits in a jar, and throws honey jars onto other cells when it is freed.
/// </summary>
public sealed class HoneyBeeSettings : SettingGroup
{
    /// <summary>Hits until the bee is free.</summary>
    public string Hits = "0";

    /// <summary>How many honey jars it makes.</summary>
    public string Jars = "0";

    /// <summary>What these jars ask for.</summary>
    public string JarNeeds = "0";

    public string JarColumns = FromTop.AnyColumn;

    private const string NoBee = "0";

    /// <summary>
    /// All of this as a document has it: "5_3_2_-1", or "0" for no bee. Only this is saved. The open window writes it;
    /// until then it stays as it was read.
    /// </summary>
    public string Document = NoBee;

    internal bool IsSaved => Document != NoBee;

    internal void ReadDocument(string text)
    {
        var parts = text.Split('_');
        if (parts.Length < 3)
            throw new LevelException("HoneyBee/BeeCount", $"\"{text}\" needs three parts");
        Document = text;
        (Hits, Jars, JarNeeds) = (parts[0], parts[1], parts[2]);
        // Older documents leave the columns out.
        if (parts.Length > 3)
            JarColumns = parts[3];
    }

    internal void WriteDocument()
    {
        string[] parts =
        [
            OrIfEmpty(Hits, "0"),
            OrIfEmpty(Jars, "0"),
            OrIfEmpty(JarNeeds, "0"),
            OrIfEmpty(JarColumns, FromTop.AnyColumn),
        ];
        Document = string.Join('_', parts);

        static string OrIfEmpty(string text, string other) => text.Length > 0 ? text : other;
    }

    internal void TakeOutOfDocument() => Document = NoBee;
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public string HoneyBeeCount = "";

    /// <summary>The first of them belong to the level, as many as <see cref="HoneyBeeCount"/> says.</summary>
    public readonly List<HoneyBeeSettings> HoneyBees = ListOf<HoneyBeeSettings>(30);
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteBees() =>
        root.Add(
            new XElement(
                "HoneyBee",
                level.HoneyBees.Where(bee => bee.IsSaved).Select(bee => new XElement("BeeCount", bee.Document))
            )
        );
}

internal sealed partial class DocumentReader
{
    private void LoadBees()
    {
        if (document.ElementOrNull("HoneyBee") is not { } hive)
            return;
        var documents = hive.Elements("BeeCount").Take(level.HoneyBees.Count).ToArray();
        level.HoneyBeeCount = Text(documents.Length);
        foreach (var (bee, element) in level.HoneyBees.Zip(documents))
            bee.ReadDocument(element.Value);
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void HoneyBeeWindow()
    {
        if (Press(0, 0, "Back", width: 50, height: 17))
            Open(EditorScreen.Extras);
        Label(70, 2, "Enter Total HoneyBee Count  --> ", width: 200);
        Field(270, 2, ref HoneyBeeCount, width: 40, most: 2);
        Label(340, 2, "Use \"/\" For Interval", width: 130);
        var count = Math.Clamp(HoneyBeeCount.ToIntOrDefault(0), 0, HoneyBees.Count);
        if (count > 0)
            Table(
                HoneyBees[..count],
                left: 20,
                top: 25,
                height: 260,
                [
                    new("HoneyBee", bee => ref bee.Hits, Width: 50),
                    new("Throw H_Comb", bee => ref bee.Jars, Width: 70),
                    new("On H_Comb", bee => ref bee.JarNeeds, Most: 20, Width: 110),
                    new("HCombColumns", bee => ref bee.JarColumns, Most: 20, Width: 110),
                ],
                isNumbered: true
            );
        foreach (var bee in HoneyBees[..count])
            bee.WriteDocument();
        foreach (var bee in HoneyBees[count..])
            bee.TakeOutOfDocument();
    }
}
