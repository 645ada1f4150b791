using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>
/// Widths of the edges of a frame that keep their size when the middle is stretched, in units of the drawing.
/// </summary>
public readonly record struct PictureSlice(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => Left <= 0 && Top <= 0 && Right <= 0 && Bottom <= 0;
}

/// <summary>
/// A picture of the game: the file of its drawing and its natural size. Only the first bytes of the file are read until
/// somebody wants to see it.
/// </summary>
public sealed partial class PictureInfo
{
    /// <summary>A drawing's first element, which tells the size, ends within so many bytes.</summary>
    private const int HeadBytes = 2048;
    private static readonly Vector2 SizeOfBroken = new(100, 100);

    private readonly FamilyMember member;
    private readonly ContentTables tables;

    /// <summary>
    /// Names of the pictures that are shown in the drawing's first places for others, instead of those named there.
    /// </summary>
    private readonly IReadOnlyList<string> chosen;
    private readonly Lazy<(Vector2 Size, PictureSlice Slice)> head;

    /// <summary>A drawing of the game.</summary>
    internal PictureInfo(FamilyMember member, string file, ContentTables tables)
        : this(member, file, tables, chosen: []) { }

    private PictureInfo(FamilyMember member, string file, ContentTables tables, IReadOnlyList<string> chosen)
    {
        this.member = member;
        this.tables = tables;
        this.chosen = chosen;
        File = file;
        head = new Lazy<(Vector2, PictureSlice)>(ReadHead);
    }

    /// <summary>A PNG or JPEG file that came from outside.</summary>
    internal PictureInfo(string name, byte[] data, Vector2 size)
    {
        member = new FamilyMember(name, []);
        tables = new ContentTables();
        chosen = [];
        File = name;
        Data = data;
        head = new Lazy<(Vector2, PictureSlice)>((size, default(PictureSlice)));
    }

    public string Name => member.Name;

    public string File { get; }

    /// <summary>A whole PNG or JPEG file, for pictures that came from outside; none for drawings.</summary>
    public byte[]? Data { get; }

    /// <summary>
    /// Natural size in units of the drawing; 100 of them make a cell of the board, or one is a unit of the canvas.
    /// </summary>
    public Vector2 Size => head.Value.Size;

    public PictureSlice Slice => head.Value.Slice;

    /// <summary>The file stands for a whole family of pictures.</summary>
    internal bool IsOfFamily => member.Values.Count > 0;

    /// <summary>The drawing with the values of its family filled in, and with the pictures that it shows.</summary>
    public string ReadSvg() => PicturesWithin.Complete(ReadDrawing(), chosen);

    /// <summary>The same without the pictures that it shows.</summary>
    internal string ReadDrawing() =>
        Data is null
            ? PictureParts.Complete(FillFamily(System.IO.File.ReadAllText(File)), File)
            : PictureFile.WriteSvg(Data, Size);

    /// <summary>The same picture with chosen ones in its places for others.</summary>
    internal PictureInfo With(string name, IReadOnlyList<string> pictures) =>
        new(member with { Name = name }, File, tables, pictures);

    private string FillFamily(string text)
    {
        if (!IsOfFamily)
            return text;
        var placeholders = new Placeholders(tables);
        foreach (var (name, value) in member.Values)
            placeholders.Set(name, value);
        return placeholders.Fill(text);
    }

    private (Vector2 Size, PictureSlice Slice) ReadHead()
    {
        try
        {
            var root = FillFamily(ReadRootElement());
            if (Numbers(ViewBox().Match(root)) is [_, _, > 0 and var width, > 0 and var height])
                return (new Vector2(width, height), ReadSlice(root));
            Log.ErrorOnce($"Picture \"{Name}\": no view box in {File}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"Picture \"{Name}\": {e.Message}");
        }

        return (SizeOfBroken, default);
    }

    /// <summary>The text from "&lt;svg" up to the end of that element; empty if the file has none.</summary>
    private string ReadRootElement()
    {
        using var stream = System.IO.File.OpenRead(File);
        Span<byte> bytes = stackalloc byte[HeadBytes];
        var length = stream.ReadAtLeast(bytes, HeadBytes, throwOnEndOfStream: false);
        var text = Encoding.UTF8.GetString(bytes[..length]);
        var start = text.IndexOf("<svg", StringComparison.Ordinal);
        if (start < 0)
            return "";
        var end = text.IndexOf('>', start);
        return end < 0 ? text[start..] : text[start..end];
    }

    private static PictureSlice ReadSlice(string root) =>
        Numbers(SliceMark().Match(root)) is [var left, var top, var right, var bottom]
            ? new PictureSlice(left, top, right, bottom)
            : default;

    /// <summary>The numbers in an attribute; none if one of them is damaged.</summary>
    private static float[] Numbers(Match attribute)
    {
        if (!attribute.Success)
            return [];
        var parts = attribute.Groups[1].Value.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var isNumber = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]);
            if (!isNumber || !float.IsFinite(numbers[i]))
                return [];
        }

        return numbers;
    }

    [GeneratedRegex("""viewBox\s*=\s*["']([^"']*)["']""")]
    private static partial Regex ViewBox();

    [GeneratedRegex("""data-slice\s*=\s*["']([^"']*)["']""")]
    private static partial Regex SliceMark();
}
