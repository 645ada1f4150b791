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

    public string JarColumns = FromTopRule.AnyColumn;

    /// <summary>
    /// What a document said of the bee, and all parts as they were then. An unchanged bee is written as it was read,
    /// for older documents leave the columns out.
    /// </summary>
    private (string Document, string Parts) read;

    /// <summary>All of this as documents have it: "5_3_2_-1".</summary>
    internal string Document => Parts == read.Parts ? read.Document : Parts;

    private string Parts => string.Join('_', Hits, Jars, JarNeeds, JarColumns);

    internal void Read(string text)
    {
        var parts = text.Split('_');
        if (parts.Length < 3)
            throw new LevelException("HoneyBee/BeeCount", $"\"{text}\" needs three parts");
        (Hits, Jars, JarNeeds) = (parts[0], parts[1], parts[2]);
        if (parts.Length > 3)
            JarColumns = parts[3];
        read = (text, Parts);
    }
}

// ---- In a level ----

public sealed partial class EditorLevel
{
    public string HoneyBeeCount = "";

    /// <summary>The first of them belong to the level, as many as <see cref="HoneyBeeCount"/> says.</summary>
    public readonly List<HoneyBeeSettings> HoneyBees = ListOf<HoneyBeeSettings>(30);

    internal List<HoneyBeeSettings> HoneyBeesOfLevel =>
        HoneyBees[..Math.Clamp(HoneyBeeCount.ToIntOrDefault(0), 0, HoneyBees.Count)];
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteBees() =>
        root.Add(
            new XElement("HoneyBee", level.HoneyBeesOfLevel.Select(bee => new XElement("BeeCount", bee.Document)))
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
            bee.Read(element.Value);
    }
}
