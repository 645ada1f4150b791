using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>
/// Widths of the edges of a frame that keep their size when the middle is stretched, in units of the drawing.
/// </summary>
public readonly record struct PictureSlice(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => Left <= 0 && Top <= 0 && Right <= 0 && Bottom <= 0;
}

/// <summary>A picture of the game: where it is drawn, and how large it is by nature.</summary>
public sealed partial class PictureInfo
{
    private const int HeadBytes = 2048;
    private static readonly Vector2 SizeOfBroken = new(100, 100);

    private readonly Dictionary<string, string> family;
    private readonly ContentTables tables;
    private readonly IReadOnlyList<string> within;
    private readonly Lazy<(Vector2 Size, PictureSlice Slice)> head;

    internal PictureInfo(
        string name,
        string file,
        Dictionary<string, string> family,
        ContentTables tables,
        IReadOnlyList<string>? within = null
    )
    {
        Name = name;
        File = file;
        this.family = family;
        this.tables = tables;
        this.within = within ?? [];
        head = new Lazy<(Vector2, PictureSlice)>(ReadHead);
    }

    /// <summary>A picture file that does not belong to the game's drawings.</summary>
    internal PictureInfo(string name, byte[] data, Vector2 size)
    {
        (Name, File, Data) = (name, name, data);
        (family, tables, within) = ([], new ContentTables(), []);
        head = new Lazy<(Vector2, PictureSlice)>((size, default(PictureSlice)));
    }

    public string Name { get; }

    public string File { get; }

    /// <summary>A whole PNG or JPEG file, for pictures that came from outside; none for drawings.</summary>
    public byte[]? Data { get; }

    /// <summary>
    /// Natural size in units of the drawing; 100 of them make a cell of the board, or one is a unit of the canvas.
    /// </summary>
    public Vector2 Size => head.Value.Size;

    public PictureSlice Slice => head.Value.Slice;

    /// <summary>The drawing with the values of its family filled in, and with the pictures that it shows.</summary>
    public string ReadSvg() => PicturesWithin.Complete(ReadDrawing(), within);

    internal string ReadDrawing() =>
        Data is null
            ? PictureParts.Complete(FillFamily(System.IO.File.ReadAllText(File)), File)
            : PictureFile.WriteSvg(Data, Size);

    /// <summary>The same with others in the places of the pictures that it shows.</summary>
    internal PictureInfo With(string name, IReadOnlyList<string> others) => new(name, File, family, tables, others);

    private string FillFamily(string text)
    {
        if (family.Count == 0)
            return text;
        var fill = new Placeholders(tables);
        foreach (var (name, value) in family)
            fill.Set(name, value);
        return fill.Fill(text);
    }

    private (Vector2, PictureSlice) ReadHead()
    {
        try
        {
            using var stream = System.IO.File.OpenRead(File);
            Span<byte> bytes = stackalloc byte[HeadBytes];
            var text = System.Text.Encoding.UTF8.GetString(bytes[..stream.ReadAtLeast(bytes, HeadBytes, false)]);
            var root = text.IndexOf("<svg", StringComparison.Ordinal);
            text = root < 0 ? "" : text[root..];
            if (text.IndexOf('>') is var end and > 0)
                text = FillFamily(text[..end]);
            var box = Numbers(ViewBox().Match(text));
            var slice = Numbers(SliceMark().Match(text));
            if (box.Length == 4 && box[2] > 0 && box[3] > 0)
                return (
                    new Vector2(box[2], box[3]),
                    slice.Length == 4 ? new PictureSlice(slice[0], slice[1], slice[2], slice[3]) : default
                );
            Log.ErrorOnce($"Picture \"{Name}\": no view box in {File}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"Picture \"{Name}\": {e.Message}");
        }

        return (SizeOfBroken, default);
    }

    private static float[] Numbers(Match match)
    {
        if (!match.Success)
            return [];
        var parts = match.Groups[1].Value.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (
                !float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])
                || !float.IsFinite(numbers[i])
            )
                return [];
        return numbers;
    }

    [GeneratedRegex("""viewBox\s*=\s*["']([^"']*)["']""")]
    private static partial Regex ViewBox();

    [GeneratedRegex("""data-slice\s*=\s*["']([^"']*)["']""")]
    private static partial Regex SliceMark();
}

/// <summary>
/// All pictures under content/art by name: the file name without its ending, whatever the folder, families written out.
/// Knows names and sizes without drawing anything. May be used from any thread.
/// </summary>
public static class PictureCatalog
{
    private static readonly Lock Gate = new();
    private static readonly ConcurrentDictionary<string, PictureInfo> Added = new(StringComparer.Ordinal);
    private static Dictionary<string, PictureInfo>? pictures;

    static PictureCatalog() => ContentFolder.Changed += Forget;

    /// <summary>
    /// Shows a PNG or JPEG file under this name from now on. A name keeps its first picture: a new one needs a new
    /// name.
    /// </summary>
    /// <returns>False if it is no such file, or a huge one.</returns>
    public static bool Add(string name, byte[] file)
    {
        if (PictureFile.SizeOf(file) is not { } size)
            return false;
        Added.TryAdd(name, new PictureInfo(name, file, size));
        return true;
    }

    /// <summary>The same for pictures that may change: one that was changed is another one.</summary>
    /// <param name="name">The name that is made begins with it.</param>
    /// <returns>The name under which it is shown; none if it is no such file, or a huge one.</returns>
    public static string? AddVersion(string name, byte[] file)
    {
        name = $"{name}#{Convert.ToHexString(SHA256.HashData(file), 0, 6)}";
        return Add(name, file) ? name : null;
    }

    public static IReadOnlyCollection<string> Names => All.Keys;

    public static bool Exists(string name) => Find(name) is not null;

    /// <summary>"wall|cat|dog" is the picture "wall" that shows a cat and a dog in its first two places.</summary>
    public static PictureInfo? Find(string name)
    {
        if (All.TryGetValue(name, out var picture) || Added.TryGetValue(name, out picture) || !name.Contains('|'))
            return picture;
        var parts = name.Split('|');
        return All.GetValueOrDefault(parts[0])?.With(name, parts[1..]);
    }

    /// <summary>Looks at the folder again at the next use.</summary>
    public static void Forget()
    {
        lock (Gate)
            pictures = null;
        PictureParts.Forget();
    }

    private static Dictionary<string, PictureInfo> All
    {
        get
        {
            if (pictures is { } known)
                return known;
            lock (Gate)
                return pictures ??= Search();
        }
    }

    private static Dictionary<string, PictureInfo> Search()
    {
        Dictionary<string, PictureInfo> found = new(StringComparer.Ordinal);
        var folder = ContentFolder.At("art");
        if (!Directory.Exists(folder))
            return found;
        var tables = ContentTables.Read(Path.Combine(folder, "palette.json"));
        foreach (
            var file in Directory
                .EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
        )
            foreach (var (name, values) in tables.Members(Path.GetFileNameWithoutExtension(file)))
                // A picture drawn for itself goes before the member of a family.
                if (!found.TryGetValue(name, out var other) || other.File.Contains('{') && !file.Contains('{'))
                    found[name] = new PictureInfo(name, file, values, tables);
                else if (other.File.Contains('{') == file.Contains('{'))
                    Log.ErrorOnce($"Picture \"{name}\" exists twice; {file} is left out");
        return found;
    }
}
