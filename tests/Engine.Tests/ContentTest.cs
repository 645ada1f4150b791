namespace Pelloria.Engine.Tests;

/// <summary>Base of tests with content files of their own, in a folder that goes with the test.</summary>
public abstract class ContentTest : StageTest
{
    private readonly string realContent = ContentFolder.Root;
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria").FullName;

    protected ContentTest()
    {
        Templates.RegisterComponents(typeof(ContentTest).Assembly);
        ContentFolder.Root = folder;
        Log.Written += Note;
    }

    /// <summary>What has been written into the log.</summary>
    protected List<string> Lines { get; } = [];

    public override void Dispose()
    {
        Log.Written -= Note;
        ContentFolder.Root = realContent;
        Directory.Delete(folder, true);
        base.Dispose();
    }

    private void Note(LogLevel level, string text) => Lines.Add(text);

    /// <summary>Writes a content file, which the game finds from then on.</summary>
    protected void Write(string path, string text)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        Templates.ClearCache();
        Resources.ClearCache();
        PictureCatalog.ClearCache();
    }
}
