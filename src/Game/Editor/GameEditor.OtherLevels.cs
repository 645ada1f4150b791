using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the open level to the next one, to a new one, or into the game. Whoever calls this has asked what becomes
/// of unsaved changes.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Opens the level so many numbers further, in the same form.</summary>
    private void GoTo(int step)
    {
        var isNamed = EditedLevel.Name.Length > 0;
        if (isNamed)
            EditedLevel.Rename(NameFurther(step));
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.CurrentLevel + step, isNamed ? 0 : 1));
        LoadLevel();
    }

    private static string NameFurther(int step)
    {
        var parts = EditedLevel.Name.Split('_');
        var number = Math.Max(parts[0].ToIntOrDefault(UserProfile.CurrentLevel) + step, 0);
        return Text(number) + (parts.Length > 1 ? "_" + parts[1] : "");
    }

    /// <summary>Begins a new level under the typed name.</summary>
    private void ResetAll()
    {
        RestoreAllBut(KeptByReset);
        TargetScore = UsualTarget;
        FirstBossAttackIntervals = SecondBossAttackIntervals = "";
        PickedId = "";
        ReadsOwnFolder = true;
        LoadFault = "";
        GenerateGrid();
        // A level of that name may be there, and is another one now.
        NoteUnchanged(EditedLevel.NameOrNumber, null);
    }

    /// <summary>Leaves the editor for the game, which plays the file of the typed name.</summary>
    private static void Play()
    {
        var name = EditedLevel.NameOrNumber;
        if (EventLevelChoice.Parse(name) is var (number, choice))
        {
            EditedLevel.ChooseForm(EditedLevel.EventForm);
            EditedLevel.ChooseEvent(choice);
            EditedLevel.Choose(number);
        }
        else
        {
            // Its form is a part of the name.
            EditedLevel.ChooseForm("");
            EditedLevel.Choose(name);
        }

        GameStart.IsLevelWanted = true;
        Scenes.Load(GameStart.MainScene);
    }
}
