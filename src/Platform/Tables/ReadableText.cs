using System.Buffers;
using System.Xml;

namespace Pelloria.Platform;

/// <summary>
/// Takes characters out of the cloud's texts that players' files cannot hold: a single one in a name would stop all
/// saving.
/// </summary>
internal static class ReadableText
{
    /// <summary>Two halves of one character stay. A half alone never comes, as UTF-8 cannot hold it.</summary>
    private static readonly SearchValues<char> Forbidden = SearchValues.Create([
        .. Enumerable
            .Range(0, char.MaxValue + 1)
            .Select(code => (char)code)
            .Where(letter => !XmlConvert.IsXmlChar(letter) && !char.IsSurrogate(letter)),
    ]);

    /// <summary>Changes the texts in a row that need it.</summary>
    internal static void Clean(Row row)
    {
        var unreadable = row.Where(one => one.Value.Text.AsSpan().ContainsAny(Forbidden)).ToArray();
        foreach (var (name, value) in unreadable)
            row[name] = value with { Text = string.Concat(value.Text.Where(letter => !Forbidden.Contains(letter))) };
    }
}
