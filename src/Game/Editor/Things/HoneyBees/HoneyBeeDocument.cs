using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Writes and reads the honey bees of a level in its document: an element for each, such as "5_3_2_-1".
/// </summary>
internal static class HoneyBeeDocument
{
    private const string Hive = "HoneyBee",
        Bee = "BeeCount";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level) =>
        document.AddTable(Hive, [.. level.HoneyBeesOfLevel.Select(bee => new XElement(Bee, bee.Entry))]);

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        if (document.FindElement(Hive) is not { } hive)
            return;
        var bees = hive.GetElements(Bee);
        DocumentEntries.RequireRoom($"{Hive}/{Bee}", bees.Count, level.HoneyBees.Count);
        level.HoneyBeeCount = TypedText.Text(bees.Count);
        foreach (var (bee, element) in level.HoneyBees.Zip(bees))
            bee.Read(element.Value);
    }
}
