using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player when nothing can be saved because the disk is full or locked, and when saving works again. It does
/// so once for each change, and waits until the map or a resting board is on top.
/// </summary>
public sealed class SavingWatch : Singleton<SavingWatch>
{
    /// <summary>Seconds between two tries to save while it doesn't work.</summary>
    private const float RetryPause = 5;

    /// <summary>
    /// Seconds for which a screen must have been on top. On the way from one to another the map may be there for a
    /// single frame.
    /// </summary>
    private const float Rest = 0.1f;

    /// <summary>Ids of the texts in the two messages, title first.</summary>
    private const string Bad = "txt_error",
        Stopped = "msg_savingStopped",
        Good = "txt_great",
        Works = "msg_savingWorks";

    /// <summary>
    /// When a player who was closing the window was told, in real time; null: not yet, or saving has worked since.
    /// </summary>
    private float? toldAtTheEnd;

    /// <summary>
    /// Called when the player closes the window: saves everything. If that fails it says no the first time, and shows
    /// why. A player who has read that may leave.
    /// </summary>
    public static bool MayClose() => !HasInstance || Instance.SaveOrTell();

    protected override void OnStart() => StartRoutine(Watch());

    protected override void OnFrame()
    {
        if (!PlayerFiles.Current.HasFailed)
            toldAtTheEnd = null;
    }

    private static IEnumerator<Wait> Watch()
    {
        var files = PlayerFiles.Current;
        var isFailureTold = false;
        bool IsNews() => files.HasFailed != isFailureTold && MayTell;
        while (true)
        {
            if (IsNews())
            {
                yield return Wait.Seconds(Rest);
                if (!IsNews())
                    continue;
                isFailureTold = !isFailureTold;
                if (isFailureTold)
                    ScreenStack.Instance.ShowMessage(Bad, Stopped, isOnTop: true);
                else
                    ScreenStack.Instance.ShowMessage(Good, Works, isOnTop: true);
            }
            else if (isFailureTold)
            {
                yield return Wait.Seconds(RetryPause);
                // This tries to save. On the map it may be long before anything else does.
                yield return Wait.Until(files.WhenSaved());
            }
            else
                yield return Wait.Frame;
        }
    }

    private static bool MayTell =>
        InputController.IsInputEnabled
        && ScreenStack.Instance.PeekScreenName() switch
        {
            ScreenNames.Map => true,
            ScreenNames.Level => LevelScreen.Instance!.TakesTouches
                && !LevelScreen.Instance.IsHelpOpen
                && !LevelScreen.Instance.IsPowerInUse,
            _ => false,
        };

    private bool SaveOrTell()
    {
        if (toldAtTheEnd is { } told)
            return Stage.Current.IsPaused || Clock.Real - told > DeviceScreen.FirstLook;
        if (PlayerFiles.Current.Flush())
            return true;
        if (ScreenStack.Instance.ShowMessage(Bad, Stopped, isOnTop: true) is { } message)
            WindowPlanes.LiftAboveAll(message.Object);
        toldAtTheEnd = Clock.Real;
        return false;
    }
}
