using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player when nothing can be saved because the disk is full or locked, and when saving works again. It does
/// so once for each change, and waits until the map or a resting board is on top.
/// </summary>
public sealed class SaveMonitor : Singleton<SaveMonitor>
{
    /// <summary>Seconds between two tries to save while it doesn't work.</summary>
    private const float RetryPause = 5;

    /// <summary>
    /// Seconds for which a screen must have been on top. On the way from one to another the map may be there for a
    /// single frame.
    /// </summary>
    private const float Rest = 0.1f;

    private readonly SaveOnExit lastSave = new();

    /// <summary>The player knows from a message here that nothing can be saved.</summary>
    private bool isFailureShown;

    /// <summary>There is something to tell the player: saving has failed, or works again.</summary>
    private bool HasNews
    {
        get
        {
            var isKnown = PlayerFiles.Current.HasFailed == isFailureShown;
            return !isKnown && IsGoodMoment;
        }
    }

    /// <summary>Nothing is going on that a message would disturb.</summary>
    private static bool IsGoodMoment
    {
        get
        {
            if (!InputController.IsInputEnabled)
                return false;
            var top = ScreenStack.Instance.PeekScreenName();
            return top == ScreenNames.Map || (top == ScreenNames.Level && IsLevelResting(LevelScreen.Instance!));
        }
    }

    private static bool IsLevelResting(LevelScreen level) =>
        level.AcceptsTouches && !level.IsHelpOpen && !level.ArePowersDisabled;

    /// <summary>Called when the player closes the window: saves everything, or tells that it can't.</summary>
    public static bool MayClose() => !HasInstance || Instance.lastSave.TrySaveOrWarn();

    protected override void OnStart() => StartRoutine(Watch());

    protected override void OnFrame() => lastSave.ClearFailureOnceSaved();

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            if (HasNews)
            {
                yield return Wait.Seconds(Rest);
                if (HasNews)
                    ShowNews();
            }
            else if (isFailureShown)
            {
                yield return Wait.Seconds(RetryPause);
                // This tries to save. On the map it may be long before anything else does.
                yield return Wait.Until(PlayerFiles.Current.WhenSaved());
            }
            else
                yield return Wait.Frame;
        }
    }

    private void ShowNews()
    {
        // News is always the opposite of the last message. The disk isn't asked again: files are written on another
        // thread, and the answer may have changed.
        if (!isFailureShown)
        {
            ShowFailure();
            return;
        }

        isFailureShown = false;
        ScreenStack.Instance.ShowMessage("txt_great", "msg_savingWorks");
    }

    /// <summary>Tells the player that nothing can be saved.</summary>
    internal CommonPopup? ShowFailure()
    {
        isFailureShown = true;
        return ScreenStack.Instance.ShowMessage("txt_error", "msg_savingStopped");
    }
}
