using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player, while there is still time, that nothing can be saved, because the disk is full or locked, and when it
/// works again. Both once, at a moment when the map or a resting board is on top.
/// </summary>
public sealed class SavingWatch : Singleton<SavingWatch>
{
    private const float Pause = 5, Rest = 0.1f;
    private const string Bad = "txt_error", Stopped = "msg_savingStopped", Good = "txt_great", Works = "msg_savingWorks";

    private float? toldAtTheEnd;

    /// <summary>Asked when the player closes the window. The first time it says no if something would be lost, and shows why.</summary>
    public static bool MayClose() => !HasInstance || Instance.IsAllSaved();

    protected override void OnStart() => StartRoutine(Watch());

    /// <summary>The next time that nothing can be saved is told anew.</summary>
    protected override void OnFrame()
    {
        if (!PlayerFiles.Current.HasFailed) toldAtTheEnd = null;
    }

    private static IEnumerator<Wait> Watch()
    {
        var files = PlayerFiles.Current;
        var knows = false;
        bool IsNews() => files.HasFailed != knows && MayTell;
        while (true)
        {
            if (IsNews())
            {
                // On the way from one screen to another the map may be on top for a single frame: what opens then is never seen.
                yield return Wait.Seconds(Rest);
                if (!IsNews()) continue;
                knows = !knows;
                ScreenStack.Instance.ShowMessage(knows ? Bad : Good, knows ? Stopped : Works, true);
            }
            else if (knows)
            {
                yield return Wait.Seconds(Pause);
                // Tries to save: on the map it may be long before anything changes.
                yield return Wait.Until(files.WhenSaved());
            }
            else yield return Wait.Frame;
        }
    }

    private static bool MayTell => InputController.IsInputEnabled && ScreenStack.Instance.PeekScreenName() switch
    {
        ScreenNames.Map => true,
        ScreenNames.Level => LevelScreen.Instance!.TakesTouches && !LevelScreen.Instance.IsHelpOpen && !LevelScreen.Instance.IsPowerInUse,
        _ => false,
    };

    private bool IsAllSaved()
    {
        if (toldAtTheEnd is { } told) return Stage.Current.IsPaused || Clock.Real - told > DeviceScreen.FirstLook;
        if (PlayerFiles.Current.Flush()) return true;
        if (ScreenStack.Instance.ShowMessage(Bad, Stopped, true) is { } message) ScreenStack.DrawOnTop(message.Object);
        toldAtTheEnd = Clock.Real;
        return false;
    }
}
