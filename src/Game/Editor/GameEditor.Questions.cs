using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the editor asks before something would be lost, and what it has to tell. A question lies over the open window.
/// </summary>
public sealed partial class GameEditor
{
    private static readonly Action Nothing = () => { };

    /// <summary>What is asked now; null if nothing is.</summary>
    private Question? question;

    /// <summary>A text, and a button for each answer.</summary>
    private sealed record Question(string Text, params (string Text, Action Do)[] Answers);

    // ---- Which level is open ----

    /// <summary>The name under which the level was opened or saved last; another one may be typed by now.</summary>
    private string openName = "";

    /// <summary>
    /// The file that the level on the screen was read from or saved to, and what it said then. Null if there is none in
    /// the folder of the levels.
    /// </summary>
    private (string Path, string Text)? known;

    /// <summary>All that the level said when it was opened or saved.</summary>
    private string untouched = "";

    /// <summary>What is on the screen now is this level, and nothing of it has been changed yet.</summary>
    private void NoteUnchanged(string name, (string Path, string Text)? file) =>
        (openName, known, untouched) = (name, file, Everything());

    private bool IsChanged => Everything() != untouched;

    private string Everything() =>
        string.Join(
            '\n',
            CellContainer
                .Children.Concat(PieceContainer.Children)
                .Select(cell => cell.Name + cell.Tag)
                .Prepend(AllSettings())
        );

    /// <summary>Whether a save under this name would replace a file that is not the one on the screen.</summary>
    private bool ReplacesAnother(string name) =>
        FileExists(name)
        && (known is not { } file || file.Path != PathOf(name) || file.Text != File.ReadAllText(file.Path));

    private string Warning(string name) =>
        ReplacesAnother(name) ? $"\n\"Save\" replaces the level {name} that is there." : "";

    // ---- What is told ----

    private void Tell(string text) => question = new Question(text, ("Ok", Nothing));

    private void TellSkippedChances(string doubts, Action next)
    {
        question = new Question($"Probablity Not Set Properly!\n{doubts}", ("Ok", next));
        Log.Warn($"Level {openName}: {doubts}, the chances are not set properly");
    }

    private Action TellLeftOut(List<string> objects, Action next)
    {
        const int most = 3;
        var more = objects.Count > most ? $", and {objects.Count - most} more" : "";
        return TellAfterwards($"Saved without\n{string.Join('\n', objects.Take(most))}{more}", next);
    }

    /// <summary>Writes a text to the log at once.</summary>
    /// <returns>Shows it to the designer, and then goes on.</returns>
    private Action TellAfterwards(string text, Action next)
    {
        Log.Warn($"Level {openName}: {text.ReplaceLineEndings(" ")}");
        return () => question = new Question(text, ("Ok", next));
    }

    // ---- What is asked ----

    /// <summary>
    /// "Save": at once, unless the level would go to another place than it came from, or over one that nobody has
    /// looked at.
    /// </summary>
    private void SaveOrAsk()
    {
        var name = EditedLevel.NameOrNumber;
        if (ReadsOwnFolder && !ReplacesAnother(name))
            SaveAs(name, Nothing);
        else
            question = new Question(
                $"Save To Local{Warning(name)}",
                ("Save", () => SaveAs(name, Nothing)),
                ("Cancel", Nothing)
            );
    }

    /// <summary>Does what would lose the changes of the open level, and asks first if there are any.</summary>
    private void Leave(Action next)
    {
        if (!IsChanged)
        {
            next();
            return;
        }

        var typed = EditedLevel.NameOrNumber;
        question = new Question(
            $"Level {openName} has changes that are not saved.{Warning(openName)}",
            ("Save", () => SaveAs(openName, GoOn)),
            ("Discard", next),
            ("Cancel", Nothing)
        );

        void GoOn()
        {
            // The save has put the old name back.
            EditedLevel.Choose(typed);
            next();
        }
    }

    /// <summary>
    /// Whether the question about unsaved work has been answered, so that the whole window may close.
    /// </summary>
    private bool isClosing;

    /// <summary>
    /// Asked when the whole window is to be closed. If something would be lost, it stays open for now, and the answer
    /// may close it.
    /// </summary>
    public static bool MayClose()
    {
        var editor = Stage.Current.FindFirst<GameEditor>();
        return editor == null || editor.isClosing || editor.IsSavedOrAsks();
    }

    private bool IsSavedOrAsks()
    {
        TakeIceBags();
        if (!IsChanged)
            return true;
        Leave(() =>
        {
            isClosing = true;
            DeviceScreen.Window.Close();
        });
        return false;
    }

    /// <summary>"Play": the game plays a file, so what is on the screen must be in it.</summary>
    private void AskForPlay()
    {
        var name = EditedLevel.NameOrNumber;
        if (!FileExists(name))
        {
            question = new Question(
                $"Level {name} is not saved yet.",
                ("Save", () => SaveAs(name, Play)),
                ("Cancel", Nothing)
            );
        }
        else if (ReplacesAnother(name))
        {
            var text = $"This is not the level {name} of your folder.{Warning(name)}\n\"Discard\" plays that one.";
            question = new Question(text, ("Save", () => SaveAs(name, Play)), ("Discard", Play), ("Cancel", Nothing));
        }
        else
        {
            Leave(Play);
        }
    }

    private void QuestionWindow(Question asked)
    {
        var lines = asked.Text.Split('\n').Length;
        Gui.Label(new GuiArea(15, 12, 290, 16 * lines + 8), asked.Text);
        foreach (var (i, (text, answer)) in asked.Answers.Index())
        {
            if (!Press(20 + 95 * i, 85, text, width: 90, height: 40))
                continue;
            question = null;
            Shut();
            answer();
        }
    }
}
