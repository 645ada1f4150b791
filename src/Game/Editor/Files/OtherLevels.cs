using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Leads from the open level to another one, or into the game. Whoever calls this has asked what becomes of unsaved
/// changes.
/// </summary>
internal static class OtherLevels
{
    /// <summary>Opens the level so many numbers further, in the same form.</summary>
    internal static void GoTo(int step, LevelSession session)
    {
        var isNamed = EditedLevel.Name.Length > 0;
        if (isNamed)
            EditedLevel.Rename(NameFurther(step));
        UserProfile.SetCurrentLevel(Math.Max(UserProfile.CurrentLevel + step, isNamed ? 0 : 1));
        session.Load();
    }

    /// <summary>"13_SP" for one step from "12_SP".</summary>
    private static string NameFurther(int step)
    {
        var parts = EditedLevel.Name.Split('_');
        var number = Math.Max(parts[0].ToIntOrDefault(UserProfile.CurrentLevel) + step, 0);
        return Text(number) + (parts.Length > 1 ? "_" + parts[1] : "");
    }

    /// <summary>Leaves the editor for the game, which plays the file of the typed name.</summary>
    internal static void Play()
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
