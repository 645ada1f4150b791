namespace Pelloria.Game;

/// <summary>
/// Knows whether the level on the screen was changed, and whether a save would replace a file that is not this level.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>A level file of the makers' folder, and what it said when it was last read or written.</summary>
    private sealed record KnownFile(string Path, string Text);

    /// <summary>The level on the screen as it was when it was opened or saved last.</summary>
    /// <param name="Name">By now another one may be typed.</param>
    /// <param name="File">null if there is none in the folder of the levels.</param>
    /// <param name="Everything">All that the level said.</param>
    private sealed record OpenedLevel(string Name, KnownFile? File, string Everything);

    private OpenedLevel opened = new("", null, "");

    private bool IsChanged => Everything() != opened.Everything;

    /// <summary>What is on the screen now is this level, and nothing of it has been changed yet.</summary>
    private void NoteUnchanged(string name, KnownFile? file) => opened = new OpenedLevel(name, file, Everything());

    /// <summary>What is on the screen now is not all in a file.</summary>
    private void NoteChanged() => opened = opened with { Everything = "" };

    /// <summary>All that the level on the screen says, with its board.</summary>
    private string Everything()
    {
        var cells = CellContainer.Children.Concat(PieceContainer.Children).Select(cell => cell.Name + cell.Tag);
        return string.Join('\n', cells.Prepend(SettingsAsText()));
    }

    /// <summary>Whether a save under this name would replace a file that is not the one on the screen.</summary>
    private bool ReplacesAnother(string name)
    {
        if (!FileExists(name))
            return false;
        var isOpen = opened.File is { } file && file.Path == PathOf(name) && file.Text == File.ReadAllText(file.Path);
        return !isOpen;
    }
}
