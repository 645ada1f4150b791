using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks before something would be lost: when a level is saved, left or played.</summary>
public sealed partial class GameEditor
{
    /// <summary>A second line for questions that offer to save.</summary>
    private string WarningOfReplacing(string name) =>
        opened.ReplacesAnother(name) ? $"\n\"Save\" replaces the level {name} that is there." : "";

    /// <summary>
    /// Saves at once, unless the level would go to another place than it came from, or over one that nobody has looked
    /// at.
    /// </summary>
    internal void SaveOrAsk()
    {
        var name = EditedLevel.NameOrNumber;
        if (EditorSource.Chosen == EditorSource.OwnFolder && !opened.ReplacesAnother(name))
            SaveLevel();
        else
            Questions.Ask(
                $"Save To Local{WarningOfReplacing(name)}",
                ("Save", SaveLevel),
                ("Cancel", QuestionBox.Nothing)
            );
    }

    /// <summary>
    /// Does what would lose the changes of the open level. If there are any, it first offers to save them.
    /// </summary>
    internal void OfferSaveThen(Action next)
    {
        if (!IsChanged)
        {
            next();
            return;
        }

        var typedName = EditedLevel.NameOrNumber;
        Questions.Ask(
            $"Level {opened.Name} has changes that are not saved.{WarningOfReplacing(opened.Name)}",
            ("Save", () => SaveAs(opened.Name, GoOn)),
            ("Discard", next),
            ("Cancel", QuestionBox.Nothing)
        );

        void GoOn()
        {
            // The save has put the old name back.
            EditedLevel.Choose(typedName);
            next();
        }
    }

    /// <summary>The game plays a file, so what is on the screen must be in it.</summary>
    internal void AskThenPlay()
    {
        var name = EditedLevel.NameOrNumber;
        if (!LevelFiles.Exists(name))
            Questions.Ask($"Level {name} is not saved yet.", ("Save", Save), ("Cancel", QuestionBox.Nothing));
        else if (opened.ReplacesAnother(name))
            Questions.Ask(
                $"This is not the level {name} of your folder.{WarningOfReplacing(name)}\n\"Discard\" plays that one.",
                ("Save", Save),
                ("Discard", Play),
                ("Cancel", QuestionBox.Nothing)
            );
        else
            OfferSaveThen(Play);

        void Save() => SaveAs(name, Play);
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
        Window.Store();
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
