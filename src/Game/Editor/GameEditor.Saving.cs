using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Saves the level on the screen, and tells the designer what is wrong with it.</summary>
public sealed partial class GameEditor
{
    private float savedAt = float.NegativeInfinity;

    /// <summary>For two seconds the button says so.</summary>
    internal bool HasJustSaved => Clock.Real < savedAt + 2;

    public void SaveLevel() => SaveAs(EditedLevel.NameOrNumber, QuestionBox.Nothing);

    /// <param name="name">Name of the level, with its form.</param>
    /// <param name="next">What the designer wanted to do once it is saved.</param>
    private void SaveAs(string name, Action next)
    {
        Window.Store();
        if (Board.Rows == 0 || Board.Columns == 0)
        {
            Questions.Tell("Nothing was saved. The level has no cells.");
            return;
        }

        try
        {
            if (LoadFault.Length > 0)
                throw new LevelException(
                    "The level",
                    $"was only read in part and is not saved: {LoadFault}. \"Reset\" begins anew"
                );
            var save = new LevelSave(Level, Board.Copy());
            var file = LevelFileWriter.Write(name, save.MakeDocument());

            // What is on the screen now is this file, wherever it came from.
            EditorSource.Chosen = EditorSource.OwnFolder;
            NoteOpened(name, file);
            savedAt = Clock.Real;
            TellAbout(save, LevelScene.FindFault(name, file.Text), next);
        }
        catch (Exception e) when (IsFileFault(e))
        {
            TellFault($"Nothing was saved. {e.Message}");
        }
    }

    /// <summary>Tells one after the other what was wrong with the saved level, and then goes on.</summary>
    /// <param name="fault">Why the game can't open it; null if it can.</param>
    private void TellAbout(LevelSave save, string? fault, Action next)
    {
        var texts = save.Report(fault);
        foreach (var text in texts)
            Log.Warn($"Level {opened.Name}: {text.ReplaceLineEndings(" ")}");
        if (save.IsWhole)
        {
            Questions.TellAll(texts, next);
            return;
        }

        // What was left out is on this screen and nowhere else: so the level counts as changed, and nobody goes on from
        // it.
        opened = opened with { Content = "" };
        Questions.TellAll(texts, QuestionBox.Nothing);
    }
}
