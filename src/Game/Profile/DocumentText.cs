using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Makes the text of a large document that is saved often, such as that of all level records, without holding up the
/// game. Each row, an element right below the root, remembers its own text until it changes; another thread puts them
/// together.
/// </summary>
internal sealed class DocumentText
{
    private readonly XDocument document;
    private int rowCount;

    private DocumentText(XDocument document)
    {
        this.document = document;
        // What is removed still has its row before the change, what is added only after it.
        document.Changing += (changed, _) => Forget((XObject)changed!);
        document.Changed += (changed, _) => Forget((XObject)changed!);
    }

    /// <summary>Takes hold of what the document holds now. The result writes it, later and on another thread.</summary>
    public static Action<Stream> Take(XDocument document)
    {
        if (document.Annotation<DocumentText>() is not { } text)
            document.AddAnnotation(text = new DocumentText(document));
        return text.Take();
    }

    private Action<Stream> Take()
    {
        if (document.Root is not { } root)
            return _ => { };
        var rows = new List<string>(rowCount + 1);
        // One for all rows: after a start none of them has its text yet, and a writer of its own for each would be
        // felt.
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        using var writer = XmlWriter.Create(
            text,
            new XmlWriterSettings { ConformanceLevel = ConformanceLevel.Fragment }
        );
        for (var node = root.FirstNode; node is not null; node = node.NextNode)
            if (node is not XText blank || !string.IsNullOrWhiteSpace(blank.Value))
                rows.Add(TextOf(node));
        rowCount = rows.Count;
        var frame = new XElement(root.Name, root.Attributes(), "").ToString();
        return file => Write(file, frame, rows);

        string TextOf(XNode row)
        {
            if (row.Annotation<string>() is { } known)
                return known;
            row.WriteTo(writer);
            writer.Flush();
            var made = text.ToString();
            text.GetStringBuilder().Clear();
            row.AddAnnotation(made);
            return made;
        }
    }

    /// <summary>
    /// Piece by piece: a text of some megabytes with every save would keep the collector busy, and that is felt.
    /// </summary>
    private static void Write(Stream file, string frame, List<string> rows)
    {
        using var text = new StreamWriter(file, new UTF8Encoding(false), 1 << 14, leaveOpen: true);
        var end = frame.LastIndexOf("</", StringComparison.Ordinal);
        text.Write(frame.AsSpan(0, end));
        foreach (var row in rows)
        {
            text.Write("\n  ");
            text.Write(row);
        }

        text.Write('\n');
        text.Write(frame.AsSpan(end));
    }

    private void Forget(XObject changed)
    {
        var row = changed;
        while (row.Parent is { } above && above != document.Root)
            row = above;
        if (row.Parent is not null)
            row.RemoveAnnotations<string>();
    }
}
