using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Makes the text of a large document that is saved often, such as that of all level records, without holding up the
/// game. Each row, an element right below the root, keeps its own text as an annotation until it changes. So a save has
/// to write only few rows anew, and another thread puts all texts together.
/// </summary>
internal sealed class DocumentText
{
    /// <summary>The annotation of a row that has not changed since its text was made.</summary>
    private sealed record RowText(string Text);

    private readonly XDocument document;

    /// <summary>Rows of the last snapshot. The next one will have about as many.</summary>
    private int rowCount;

    private DocumentText(XDocument document)
    {
        this.document = document;
        // Both events are needed: what is removed belongs to a row only before the change, what is added only after it.
        // The annotations themselves raise none.
        document.Changing += (changed, _) => ClearRowText((XObject)changed!);
        document.Changed += (changed, _) => ClearRowText((XObject)changed!);
    }

    /// <summary>
    /// Copies what the document holds now. The result writes that into a file, later and on another thread.
    /// </summary>
    public static Action<Stream> TakeSnapshot(XDocument document)
    {
        if (document.Annotation<DocumentText>() is not { } text)
        {
            text = new DocumentText(document);
            document.AddAnnotation(text);
        }

        return text.TakeSnapshot();
    }

    private Action<Stream> TakeSnapshot()
    {
        if (document.Root is not { } root)
            return _ => { };
        var rows = TextsOfRows(root);
        var emptyRoot = new XElement(root.Name, root.Attributes(), "").ToString();
        return file => Write(file, emptyRoot, rows);
    }

    private List<string> TextsOfRows(XElement root)
    {
        var texts = new List<string>(rowCount + 1);
        // One writer for all rows. After a start none of them has its text yet, and thousands of writers would hold up
        // the game.
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        using var writer = XmlWriter.Create(
            text,
            new XmlWriterSettings { ConformanceLevel = ConformanceLevel.Fragment }
        );
        for (var node = root.FirstNode; node is not null; node = node.NextNode)
        {
            var isBlank = node is XText { Value: var words } && string.IsNullOrWhiteSpace(words);
            if (!isBlank)
                texts.Add(TextOf(node));
        }

        rowCount = texts.Count;
        return texts;

        string TextOf(XNode row)
        {
            if (row.Annotation<RowText>() is { } known)
                return known.Text;
            row.WriteTo(writer);
            writer.Flush();
            var written = text.ToString();
            text.GetStringBuilder().Clear();
            row.AddAnnotation(new RowText(written));
            return written;
        }
    }

    /// <summary>
    /// Writes row by row. A single text of some megabytes with every save would keep the garbage collector busy, and
    /// hold up the game.
    /// </summary>
    /// <param name="emptyRoot">Such as "&lt;levels&gt;&lt;/levels&gt;". The rows go in between.</param>
    private static void Write(Stream file, string emptyRoot, List<string> rows)
    {
        const int bufferSize = 1 << 14;
        using var text = new StreamWriter(
            file,
            new UTF8Encoding(encoderShouldEmitUTF8Identifier: false),
            bufferSize,
            leaveOpen: true
        );
        var endTag = emptyRoot.LastIndexOf("</", StringComparison.Ordinal);
        text.Write(emptyRoot.AsSpan(0, endTag));
        foreach (var row in rows)
        {
            text.Write("\n  ");
            text.Write(row);
        }

        text.Write('\n');
        text.Write(emptyRoot.AsSpan(endTag));
    }

    /// <summary>Removes the text of the row in which something has changed.</summary>
    private void ClearRowText(XObject changed)
    {
        var row = changed;
        while (row.Parent is { } above && above != document.Root)
            row = above;
        if (row.Parent is not null)
            row.RemoveAnnotations<RowText>();
    }
}
