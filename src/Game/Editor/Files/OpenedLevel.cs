namespace Pelloria.Game;

/// <summary>The level on the editor's screen as it was when it was opened or saved last.</summary>
/// <param name="Name">By now another one may be typed.</param>
/// <param name="File">null if there is none in the folder of the levels.</param>
/// <param name="Content">All that the level said, with its board. Where the screen says anything else, the level has
/// changes. Empty after a save that left something out: then it always has some.</param>
internal sealed record OpenedLevel(string Name, EditedFile? File, string Content)
{
    internal static readonly OpenedLevel None = new(Name: "", File: null, Content: "");

    /// <summary>Whether a save under this name would replace a file that is not this level.</summary>
    internal bool WouldReplaceAnother(string name)
    {
        if (!LevelFiles.Exists(name))
            return false;
        var isOwnFile = File is { IsUnchanged: true } && File.Path == LevelFiles.PathOf(name);
        return !isOwnFile;
    }
}
