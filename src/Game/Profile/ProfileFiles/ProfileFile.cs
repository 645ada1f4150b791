using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the player's files. It is opened as the game starts, changed in memory, and saved after each change.
/// </summary>
/// <param name="name">In the player's folder.</param>
/// <param name="defaults">What a new player begins with, below content/data.</param>
public sealed class ProfileFile(string name, string defaults)
{
    /// <summary>Null until the file has been opened.</summary>
    public XDocument? Document { get; private set; }

    public XElement? Root => Document?.Root;

    /// <summary>
    /// Opens the file. A damaged one has been put aside by then; the game goes on from the version before it or, if
    /// there is none, from what a new player gets.
    /// </summary>
    internal XDocument Open()
    {
        Document = DocumentStorage.ReadStored(name, isEncrypted: true) ?? Create();
        return Document;
    }

    /// <summary>Goes back to what a new player gets.</summary>
    internal void Reset() => Document = Create();

    /// <summary>Goes on with another player's document, which is not saved yet.</summary>
    /// <param name="document">Null if they have none: they get what a new player gets.</param>
    internal void Replace(XDocument? document) => Document = document ?? Create();

    public void Save() => Save(Document);

    /// <summary>Finds an element right below the root, or makes it.</summary>
    internal XElement Require(string element)
    {
        if (Root!.Element(element) is { } found)
            return found;
        var made = new XElement(element);
        Root.Add(made);
        return made;
    }

    /// <summary>What a new player begins with. Null if it is missing.</summary>
    internal XDocument? ReadDefaults() => DocumentStorage.ReadContent(defaults);

    private XDocument Create()
    {
        var fresh = ReadDefaults();
        if (fresh is null)
        {
            Log.Error($"\"{defaults}\" is missing; {name} starts empty");
            fresh = new XDocument(new XElement("Resources"));
        }

        // Comments are for designers, not for the player's file.
        fresh.DescendantNodes().OfType<XComment>().Remove();
        Save(fresh);
        return fresh;
    }

    private void Save(XDocument? document) => DocumentStorage.Save(document, name, isEncrypted: true);
}
