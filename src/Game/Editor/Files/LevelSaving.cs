using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Saves the level that is open in the editor, and tells the designer what is wrong with it.</summary>
internal sealed class LevelSaving(GameEditor editor)
{
    private const float NoticeSeconds = 2;

    private float timeOfLastSave = float.NegativeInfinity;

    /// <summary>True for a moment after each save, in which the button "Save" says "Saved".</summary>
    internal bool HasJustSaved => Clock.Real < timeOfLastSave + NoticeSeconds;

    /// <summary>Saves the level under the typed name.</summary>
    internal void Save() => Save(EditedLevel.NameOrNumber, QuestionBox.Nothing);

    /// <param name="name">Name of the level, with its form.</param>
    /// <param name="next">What the designer wanted to do once it is saved.</param>
    internal void Save(string name, Action next)
    {
        editor.Window.StoreTyped();
        if (editor.Board.Rows == 0 || editor.Board.Columns == 0)
        {
            editor.Questions.Tell("Nothing was saved. The level has no cells.");
            return;
        }

        try
        {
            RequireWholeLevel();
            var save = new LevelSave(editor.Level, editor.Board.Copy());
            var file = LevelFileWriter.Write(name, save.CompleteAndWrite());

            // The level may have come from the game or a server. From now on it is that of the designer's own folder.
            EditorSource.Chosen = EditorSource.OwnFolder;
            editor.Session.MarkUnchanged(name, file);
            // What was left out is on this screen and nowhere else.
            if (!save.IsWhole)
                editor.Session.MarkChanged();
            timeOfLastSave = Clock.Real;
            Report(name, save, LevelTrial.FindFault(name, file.Text), next);
        }
        catch (Exception e) when (LevelFiles.IsFault(e))
        {
            editor.Questions.TellFault($"Nothing was saved. {e.Message}");
        }
    }

    /// <summary>Refuses to save a level of which only a part was read: its file would lose the rest.</summary>
    private void RequireWholeLevel()
    {
        if (editor.Session.ReadingFault is { } fault)
            throw new LevelException(
                "The level",
                $"was only read in part and is not saved: {fault}. \"Reset\" begins anew"
            );
    }

    /// <summary>Tells one after the other what was wrong with the saved level, and then goes on.</summary>
    /// <param name="fault">Why the game can't open it; null if it can.</param>
    private void Report(string name, LevelSave save, string? fault, Action next)
    {
        var texts = save.Report(fault);
        foreach (var text in texts)
            Log.Warn($"Level {name}: {text.ReplaceLineEndings(" ")}");

        // To go on to another level would lose what was left out.
        editor.Questions.TellAll(texts, save.IsWhole ? next : QuestionBox.Nothing);
    }
}
