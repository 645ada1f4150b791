using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Saves the level that is open in the editor, and tells the designer what is wrong with it.</summary>
internal sealed class LevelSaver(GameEditor editor)
{
    private const float NoticeSeconds = 2;

    private float timeOfLastSave = float.NegativeInfinity;

    /// <summary>True for a moment after each save, in which the button "Save" says "Saved".</summary>
    internal bool HasJustSaved => Clock.RealTime < timeOfLastSave + NoticeSeconds;

    /// <summary>Saves the level under the typed name.</summary>
    internal void Save() => Save(EditedLevel.NameOrNumber, DialogBox.DoNothing);

    /// <param name="name">Name of the level, with its form.</param>
    /// <param name="next">What the designer wanted to do once it is saved.</param>
    internal void Save(string name, Action next)
    {
        editor.Window.ApplyInput();
        if (editor.Board.Rows == 0 || editor.Board.Columns == 0)
        {
            editor.Dialog.ShowNotice("Nothing was saved. The level has no cells.");
            return;
        }

        try
        {
            // A save that is refused here has not filled in yet what the designer has left open.
            LevelFiles.RequireValidName(name);
            RequireWholeLevel();
            var save = new LevelSave(editor.Level, editor.Board.ToSavedBoard());
            var file = LevelFileWriter.Write(name, save.CompleteAndWrite());

            // The level may have come from the game or a server. From now on it is that of the designer's own folder.
            EditorSource.Chosen = EditorSource.LocalFolder;
            editor.Session.MarkSaved(name, file, save.IsComplete);
            timeOfLastSave = Clock.RealTime;
            ShowReport(name, save, LevelTrial.FindFault(name, file.Text), next);
        }
        catch (Exception e) when (LevelFiles.IsFileError(e))
        {
            editor.Dialog.ShowError($"Nothing was saved. {e.Message}");
        }
    }

    /// <summary>Refuses to save a level of which only a part was read: its file would lose the rest.</summary>
    private void RequireWholeLevel()
    {
        if (editor.Session.ReadError is { } fault)
            throw new LevelException(
                "The level",
                $"was only read in part and is not saved: {fault}. \"Reset\" begins anew"
            );
    }

    /// <summary>Tells one after the other what was wrong with the saved level, and then goes on.</summary>
    /// <param name="fault">Why the game can't open it; null if it can.</param>
    private void ShowReport(string name, LevelSave save, string? fault, Action next)
    {
        var texts = save.BuildMessages(fault);
        foreach (var text in texts)
            Log.Warn($"Level {name}: {text.ReplaceLineEndings(" ")}");

        // To go on to another level would lose what was left out.
        editor.Dialog.ShowMessages(texts, save.IsComplete ? next : DialogBox.DoNothing);
    }
}
