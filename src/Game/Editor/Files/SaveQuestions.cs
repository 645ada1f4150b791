namespace Pelloria.Game;

/// <summary>Asks designers before something would be lost: when a level is saved, left or played.</summary>
internal sealed class SaveQuestions(GameEditor editor)
{
    /// <summary>
    /// The designer has said what becomes of the changes, so the program closes without another question.
    /// </summary>
    private bool isClosing;

    /// <summary>
    /// Saves the level into the designer's folder. Asks before if the level came from elsewhere, or if the save would
    /// replace the file of another one.
    /// </summary>
    internal void SaveOrAsk()
    {
        var name = EditedLevel.NameOrNumber;
        if (EditorSource.Chosen == EditorSource.LocalFolder && !editor.Session.WouldReplaceAnother(name))
            editor.Saver.Save();
        else
            editor.Dialog.Ask(
                $"Save To Local{WarningOfReplacing(name)}",
                ("Save", editor.Saver.Save),
                ("Cancel", DialogBox.DoNothing)
            );
    }

    /// <summary>
    /// Does what would lose the changes of the open level. If there are any, it first offers to save them.
    /// </summary>
    internal void OfferSaveThen(Action next)
    {
        if (!editor.Session.IsChanged)
        {
            next();
            return;
        }

        var (openName, typedName) = (editor.Session.Name, EditedLevel.NameOrNumber);
        editor.Dialog.Ask(
            $"Level {openName} has changes that are not saved.{WarningOfReplacing(openName)}",
            ("Save", () => editor.Saver.Save(openName, GoOn)),
            ("Discard", next),
            ("Cancel", DialogBox.DoNothing)
        );

        void GoOn()
        {
            // The save has chosen the level that it saved, but the designer goes on to the one that was typed.
            EditedLevel.Choose(typedName);
            next();
        }
    }

    /// <summary>
    /// Plays the level. The game reads it from its file, so designers are first offered to save what is on the screen.
    /// </summary>
    internal void AskThenPlay()
    {
        var name = EditedLevel.NameOrNumber;
        if (!LevelFiles.Exists(name))
            editor.Dialog.Ask(
                $"Level {name} is not saved yet.",
                ("Save", SaveThenPlay),
                ("Cancel", DialogBox.DoNothing)
            );
        else if (editor.Session.WouldReplaceAnother(name))
            editor.Dialog.Ask(
                $"This is not the level {name} of your folder.{WarningOfReplacing(name)}\n\"Discard\" plays that one.",
                ("Save", SaveThenPlay),
                ("Discard", LevelNavigation.Play),
                ("Cancel", DialogBox.DoNothing)
            );
        else
            OfferSaveThen(LevelNavigation.Play);

        void SaveThenPlay() => editor.Saver.Save(name, LevelNavigation.Play);
    }

    /// <summary>
    /// Whether the program may close. If something would be lost, it stays open for now, and the answer may close it.
    /// </summary>
    internal bool MayClose()
    {
        editor.Window.ApplyInput();
        if (isClosing || !editor.Session.IsChanged)
            return true;
        OfferSaveThen(() =>
        {
            isClosing = true;
            DeviceScreen.Window.Close();
        });
        return false;
    }

    /// <summary>A second line for questions that offer to save.</summary>
    private string WarningOfReplacing(string name) =>
        editor.Session.WouldReplaceAnother(name) ? $"\n\"Save\" replaces the level {name} that is there." : "";
}
