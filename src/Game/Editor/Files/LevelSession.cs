using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// The level that is open in the editor, and the file from which it came. Knows whether anything was changed since.
/// </summary>
internal sealed class LevelSession(GameEditor editor)
{
    /// <summary>The level as it was when it was opened or saved last.</summary>
    private OpenedLevel opened = OpenedLevel.None;

    /// <summary>The name under which it was opened or saved. By now another one may be typed.</summary>
    internal string Name => opened.Name;

    /// <summary>
    /// Why the open level was only read in part; empty if it was read whole. To save it would lose the rest.
    /// </summary>
    internal string Fault { get; private set; } = "";

    internal bool IsChanged => Content != opened.Content;

    /// <summary>All that the open level says.</summary>
    private string Content => SettingsText.Of(editor.Level) + editor.Board.Content;

    /// <summary>Whether a save under this name would replace a file that is not the open level.</summary>
    internal bool ReplacesAnother(string name) => opened.ReplacesAnother(name);

    /// <summary>Opens the level whose name was typed. If there is no such file, the level that is open stays.</summary>
    internal void Load()
    {
        var name = EditedLevel.NameOrNumber;
        var isAnotherOpen = opened.Name.Length > 0;
        try
        {
            var (document, file) = EditorSource.Read(name);
            // From here on the level that was open is gone.
            isAnotherOpen = false;
            Show(document);
            NoteSaved(name, file);
        }
        catch (Exception e) when (LevelFiles.IsFault(e))
        {
            editor.Questions.TellFault($"Level {name} can't be read: {e.Message}");
            if (isAnotherOpen)
                EditedLevel.Choose(opened.Name);
            else
                ShowWithoutBoard(name, e.Message);
        }
    }

    private void Show(XDocument document)
    {
        SettingReset.ResetAll(editor.Level);
        var reader = new DocumentReader(editor.Level, document);
        reader.Load();
        editor.Board.Lay(reader.Cells, reader.Things);
        editor.Window.OnOpen();
        editor.BoardView.Show();
        Fault = "";
    }

    /// <summary>Shows an empty board, and what was read of the level's settings.</summary>
    private void ShowWithoutBoard(string name, string fault)
    {
        Fault = fault;
        editor.Board.LayEmpty();
        editor.Window.OnOpen();
        editor.BoardView.Show();
        NoteSaved(name, null);
    }

    /// <summary>Begins a new level under the typed name.</summary>
    internal void BeginNew()
    {
        NewLevelSettings.Give(editor.Level);
        editor.PickedId = null;
        EditorSource.Chosen = EditorSource.OwnFolder;
        Fault = "";
        editor.Board.LayEmpty();
        editor.BoardView.Show();
        // A level of that name may be there, and is another one now.
        opened = new OpenedLevel(EditedLevel.NameOrNumber, null, Content);
    }

    /// <summary>What is on the screen now is this level, and nothing of it has been changed yet.</summary>
    /// <param name="file">null if it is not in the folder in which levels are made.</param>
    internal void NoteSaved(string name, EditedFile? file)
    {
        opened = new OpenedLevel(name, file, Content);
        EditedLevel.Choose(name);
    }

    /// <summary>Something on the screen is in no file: the level counts as changed.</summary>
    internal void NoteLeftOut() => opened = opened with { Content = "" };
}
