using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens levels, and knows whether the open one was changed.</summary>
public sealed partial class GameEditor
{
    private OpenedLevel opened = OpenedLevel.None;

    /// <summary>
    /// Why the open level was only read in part; empty if it was read whole. To save it would lose the rest.
    /// </summary>
    public string LoadFault { get; private set; } = "";

    /// <summary>Opens the level whose name was typed. If there is no such file, the level that is open stays.</summary>
    public void LoadLevel()
    {
        var name = EditedLevel.NameOrNumber;
        var isAnotherOpen = opened.Name.Length > 0;
        try
        {
            var (document, file) = EditorSource.Read(name);
            // From here on the level that was open is gone.
            isAnotherOpen = false;
            Show(document);
            NoteOpened(name, file);
        }
        catch (Exception e) when (IsFileFault(e))
        {
            TellFault($"Level {name} can't be read: {e.Message}");
            if (isAnotherOpen)
                EditedLevel.Choose(opened.Name);
            else
                ShowWithoutBoard(name, e.Message);
        }
    }

    private static bool IsFileFault(Exception e) =>
        e is LevelException or XmlException or IOException or UnauthorizedAccessException;

    private void TellFault(string text)
    {
        Questions.Tell(text);
        Log.Error(text);
    }

    private void Show(XDocument document)
    {
        SettingReset.ResetAll(Level);
        var reader = new DocumentReader(Level, document);
        reader.Load();
        Board.Lay(reader.Cells, reader.Things);
        Window.Begin();
        ShowBoard();
        LoadFault = "";
    }

    /// <summary>Shows an empty board, and what was read of the level's settings.</summary>
    private void ShowWithoutBoard(string name, string fault)
    {
        LoadFault = fault;
        Board.LayEmpty();
        Window.Begin();
        ShowBoard();
        NoteOpened(name, null);
    }

    // ---- Changes ----

    private bool IsChanged => Content != opened.Content;

    /// <summary>All that the open level says.</summary>
    private string Content => SettingsText.Of(Level) + Board.Content;

    /// <summary>What is on the screen now is this level, and nothing of it has been changed yet.</summary>
    private void NoteOpened(string name, EditedFile? file)
    {
        opened = new OpenedLevel(name, file, Content);
        EditedLevel.Choose(name);
    }
}
