using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A picture of the game: the file of its drawing and its natural size. Only the first bytes of the file are read until
/// somebody wants to see it.
/// </summary>
public sealed class PictureInfo
{
    private static readonly PictureHeader Broken = new(new Vector2(100, 100), default);

    private readonly FamilyMember member;
    private readonly ContentTables tables;

    /// <summary>
    /// A drawing may show other pictures, such as a medal with a star on it (<see cref="EmbeddedPictures"/>). These
    /// names take the places of the first ones that it names itself.
    /// </summary>
    private readonly IReadOnlyList<string> shownPictures;
    private readonly Lazy<PictureHeader> header;

    /// <summary>A drawing of the game.</summary>
    internal PictureInfo(FamilyMember member, string file, ContentTables tables)
        : this(member, file, tables, shownPictures: []) { }

    private PictureInfo(FamilyMember member, string file, ContentTables tables, IReadOnlyList<string> shownPictures)
    {
        this.member = member;
        this.tables = tables;
        this.shownPictures = shownPictures;
        File = file;
        header = new Lazy<PictureHeader>(ReadHeader);
    }

    /// <summary>A PNG or JPEG file that came from outside.</summary>
    internal PictureInfo(string name, byte[] data, Vector2 size)
    {
        member = new FamilyMember(name, []);
        tables = new ContentTables();
        shownPictures = [];
        File = name;
        Data = data;
        header = new Lazy<PictureHeader>(new PictureHeader(size, default));
    }

    public string Name => member.Name;

    public string File { get; }

    /// <summary>A whole PNG or JPEG file, for pictures that came from outside; none for drawings.</summary>
    public byte[]? Data { get; }

    /// <summary>
    /// Natural size in units of the drawing; 100 of them make a cell of the board, or one is a unit of the canvas.
    /// </summary>
    public Vector2 Size => header.Value.Size;

    public PictureSlice Slice => header.Value.Slice;

    /// <summary>The file stands for a whole family of pictures.</summary>
    internal bool IsOfFamily => member.Values.Count > 0;

    /// <summary>The drawing with the values of its family filled in, and with the pictures that it shows.</summary>
    public string ReadSvg() => EmbeddedPictures.Complete(ReadSvgWithoutPictures(), shownPictures);

    /// <summary>The same without the pictures that it shows.</summary>
    internal string ReadSvgWithoutPictures() =>
        Data is null
            ? PictureParts.Complete(FillFamily(System.IO.File.ReadAllText(File)), File)
            : PictureFile.WriteSvg(Data, Size);

    /// <summary>The same picture, which shows other pictures than those that it names itself.</summary>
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

    private PictureHeader ReadHeader()
    {
        try
        {
            if (PictureHeader.Read(FillFamily(PictureHeader.FindIn(File))) is { } read)
                return read;
            Log.ErrorOnce($"Picture \"{Name}\": no view box in {File}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"Picture \"{Name}\": {e.Message}");
        }

        return Broken;
    }
}
