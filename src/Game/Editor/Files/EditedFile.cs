namespace Pelloria.Game;

/// <summary>A file in the folder in which levels are made, and what it said when it was last read or written.</summary>
internal sealed record EditedFile(string Path, string Text)
{
    internal bool IsUnchanged => File.Exists(Path) && File.ReadAllText(Path) == Text;
}
