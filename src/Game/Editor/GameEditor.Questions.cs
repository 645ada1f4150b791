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

    private void DrawQuestion(Question asked)
    {
        const float lineHeight = 16,
            textMargin = 8,
            firstButton = 20,
            buttonWidth = 90,
            buttonGap = 5;
        var lines = asked.Text.Split('\n').Length;
        Gui.Label(new GuiArea(X: 15, Y: 12, Width: 290, lineHeight * lines + textMargin), asked.Text);

        foreach (var (i, (text, answer)) in asked.Answers.Index())
        {
            var x = firstButton + (buttonWidth + buttonGap) * i;
            if (!Button(x, y: 85, text, buttonWidth, height: 40))
                continue;
            // Before the answer, which may ask something else.
            question = null;
            IgnoreClicks();
            answer();
        }
    }

    // ---- What is told ----

    private void Tell(string text) => question = new Question(text, ("Ok", Nothing));

    /// <summary>Shows texts one after the other, each until its "Ok", and then goes on.</summary>
    private void TellAll(IEnumerable<string> texts, Action next)
    {
        if (texts.FirstOrDefault() is { } first)
            question = new Question(first, ("Ok", () => TellAll(texts.Skip(1), next)));
        else
            next();
    }

    // ---- What is asked ----

    /// <summary>A second line for questions that offer to save.</summary>
    private string WarningOfReplacing(string name) =>
        ReplacesAnother(name) ? $"\n\"Save\" replaces the level {name} that is there." : "";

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
                $"Save To Local{WarningOfReplacing(name)}",
                ("Save", () => SaveAs(name, Nothing)),
                ("Cancel", Nothing)
            );
    }

    /// <summary>
    /// Does what would lose the changes of the open level. If there are any, it first offers to save them.
    /// </summary>
    private void OfferSaveThen(Action next)
    {
        if (!IsChanged)
        {
            next();
            return;
        }

        var typedName = EditedLevel.NameOrNumber;
        question = new Question(
            $"Level {opened.Name} has changes that are not saved.{WarningOfReplacing(opened.Name)}",
            ("Save", () => SaveAs(opened.Name, GoOn)),
            ("Discard", next),
            ("Cancel", Nothing)
        );

        void GoOn()
        {
            // The save has put the old name back.
            EditedLevel.Choose(typedName);
            next();
        }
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
            var warning = WarningOfReplacing(name);
            question = new Question(
                $"This is not the level {name} of your folder.{warning}\n\"Discard\" plays that one.",
                ("Save", () => SaveAs(name, Play)),
                ("Discard", Play),
                ("Cancel", Nothing)
            );
        }
        else
        {
            OfferSaveThen(Play);
        }
    }

    // ---- When the whole program is closed ----

    /// <summary>
    /// Whether the question about unsaved work has been answered, so that the program may close.
    /// </summary>
    private bool isClosing;

    /// <summary>
    /// Asked when the program is to be closed. If something would be lost, it stays open for now, and the answer may
    /// close it.
    /// </summary>
    public static bool MayClose()
    {
        var editor = Stage.Current.FindFirst<GameEditor>();
        return editor == null || editor.isClosing || editor.IsSavedOrAsks();
    }

    private bool IsSavedOrAsks()
    {
        StoreIceBags();
        if (!IsChanged)
            return true;
        OfferSaveThen(() =>
        {
            isClosing = true;
            DeviceScreen.Window.Close();
        });
        return false;
    }
}
