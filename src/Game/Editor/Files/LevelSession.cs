using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// The level that is open in the editor, and the file from which it came. Knows whether anything was changed since.
/// </summary>
internal sealed class LevelSession(GameEditor editor)
{
    /// <summary>The open level as it was when it was opened or saved last.</summary>
    private OpenedLevel opened = OpenedLevel.None;

    /// <summary>The name under which it was opened or saved. By now another one may be typed.</summary>
    internal string Name => opened.Name;

    /// <summary>
    /// Why the open level was only read in part; null if it was read whole. To save it would lose the rest.
    /// </summary>
    internal string? ReadError { get; private set; }

    internal bool IsChanged => Content != opened.Content;

    /// <summary>All that the open level says.</summary>
    private string Content => SettingsText.Of(editor.Level) + editor.Board.Content;

    /// <summary>Whether a save under this name would replace a file that is not the open level.</summary>
    internal bool WouldReplaceAnother(string name) => opened.WouldReplaceAnother(name);

    /// <summary>
    /// Opens the level whose name was typed. If the designer's own folder has no such file, a new level begins. If
    /// another source has none, or the file is no valid XML, the level that is open stays. If the file is XML, but no
    /// valid level, an empty board is shown, with the settings that could be read.
    /// </summary>
    internal void Load()
    {
        var name = EditedLevel.NameOrNumber;
        XDocument document;
        EditedFile? file;
        try
        {
            (document, file) = EditorSource.Read(name);
        }
        catch (Exception e) when (LevelFiles.IsFileError(e))
        {
            ShowReadError(name, e);
            var isLevelOpen = opened.Name.Length > 0;
            if (isLevelOpen)
                // The field for the name shows that of the open level again.
                EditedLevel.Choose(opened.Name);
            else
                ShowEmptyBoard(name, e.Message);
            return;
        }

        Open(name, document, file);
    }

    private void Open(string name, XDocument document, EditedFile? file)
    {
        try
        {
            Show(document);
            MarkUnchanged(name, file);
        }
        catch (Exception e) when (LevelFiles.IsFileError(e))
        {
            ShowReadError(name, e);
            ShowEmptyBoard(name, e.Message);
        }
    }

    private void ShowReadError(string name, Exception fault) =>
        editor.Dialog.ShowError($"Level {name} can't be read: {fault.Message}");

    private void Show(XDocument document)
    {
        SettingReset.ResetAll(editor.Level);
        var reader = new DocumentReader(editor.Level, document);
        reader.Read();
        editor.Board.Build(reader.Cells, reader.Things);
        editor.Window.OnOpen();
        editor.BoardView.Show();
        ReadError = null;
    }

    /// <summary>Shows an empty board, and what was read of the level's settings before the fault.</summary>
    private void ShowEmptyBoard(string name, string fault)
    {
        ReadError = fault;
        editor.Board.BuildEmpty();
        editor.Window.OnOpen();
        editor.BoardView.Show();
        MarkUnchanged(name, file: null);
    }

    /// <summary>Begins a new level under the typed name.</summary>
    internal void StartNewLevel()
    {
        NewLevelSettings.ApplyTo(editor.Level);
        editor.SelectedId = null;
        EditorSource.Chosen = EditorSource.LocalFolder;
        ReadError = null;
        editor.Board.BuildEmpty();
        editor.BoardView.Show();
        // The folder may have a file of this name. It isn't the file of the new level, which would replace it.
        opened = new OpenedLevel(EditedLevel.NameOrNumber, File: null, Content);
    }

    /// <param name="isComplete">False if something was left out, which then is on the screen and nowhere else.</param>
    internal void MarkSaved(string name, EditedFile file, bool isComplete)
    {
        MarkUnchanged(name, file);
        // No level has an empty content, so the one on the screen differs from now on.
        if (!isComplete)
            opened = opened with { Content = "" };
    }

    /// <summary>What is on the screen now is this level, without any change.</summary>
    /// <param name="file">null if it is not in the folder in which levels are made.</param>
    private void MarkUnchanged(string name, EditedFile? file)
    {
        opened = new OpenedLevel(name, file, Content);
        EditedLevel.Choose(name);
    }
}
