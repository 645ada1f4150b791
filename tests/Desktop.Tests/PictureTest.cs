using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>Base of tests with pictures: SVG drawings in a content folder of the test.</summary>
[Collection("content folder")]
public abstract class PictureTest : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("pelloria").FullName;

    private readonly string realContent = ContentFolder.Root;

    /// <summary>
    /// {c} stands for the colours of the palette in drawings and their names: 1 is red, 2 blue. {c.box} is the part of
    /// a common drawing that belongs to a colour: 10 wide, with that of blue to the right of the other.
    /// </summary>
    protected PictureTest()
    {
        Directory.CreateDirectory(Path.Combine(Folder, "art", "some"));
        File.WriteAllText(
            Path.Combine(Folder, "art", "palette.json"),
            """{ "c": { "1": { "mid": "#ff0000", "box": "0 0 10 10" }, "2": { "mid": "#0000ff", "box": "10 0 10 10" } } }"""
        );
        ContentFolder.Root = Folder;
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        ContentFolder.Root = realContent;
        Directory.Delete(Folder, true);
    }

    /// <summary>Writes a drawing into the content folder.</summary>
    protected void Write(string name, string svg)
    {
        File.WriteAllText(Path.Combine(Folder, "art", "some", name + ".svg"), svg);
        PictureCatalog.ClearCache();
    }
}
