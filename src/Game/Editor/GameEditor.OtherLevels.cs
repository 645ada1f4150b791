using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Leads from the open level to the next one, to a new one, or into the game. Whoever calls this has asked what becomes
/// of unsaved changes.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Settings that a new level takes over from the one that was open.</summary>
    private static readonly string[] KeptSettings =
    [
        nameof(EditorLevel.Author),
        nameof(EditorLevel.HasHoneycombs),
        nameof(EditorLevel.HasBigWorms),
        nameof(EditorLevel.HasCagedBigWorms),
        nameof(EditorLevel.HasBigBombs),
        nameof(EditorLevel.BigBombs),
        nameof(EditorLevel.HasJamPlates),
        nameof(EditorLevel.HasPopsicles),
        nameof(EditorLevel.HasGoodBugSurprises),
        nameof(EditorLevel.SurpriseCounts),
        nameof(EditorLevel.StoneDirections),
        nameof(EditorLevel.DollCount),
        nameof(EditorLevel.FirstBossHealth),
        nameof(EditorLevel.SecondBossHealth),
        nameof(EditorLevel.MonstersFromTop),
        nameof(EditorLevel.MonstersFromBottom),
        nameof(EditorLevel.MonstersGoingUp),
        nameof(EditorLevel.SpiderWebs),
        nameof(EditorLevel.TopSpiderCount),
        nameof(EditorLevel.TopSpiderInterval),
        nameof(EditorLevel.TopSpiderDelay),
    ];

    /// <summary>Opens the level so many numbers further, in the same form.</summary>
    internal void GoTo(int step)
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
    internal void BeginNewLevel()
    {
        SettingReset.ResetAll(Level, KeptSettings);
        Level.TargetScore = EditorLevel.UsualTarget;
        Level.FirstBossAttackIntervals = Level.SecondBossAttackIntervals = "";
        PickedId = null;
        EditorSource.Chosen = EditorSource.OwnFolder;
        LoadFault = "";
        Board.LayEmpty();
        ShowBoard();
        // A level of that name may be there, and is another one now.
        opened = new OpenedLevel(EditedLevel.NameOrNumber, null, Content);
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
