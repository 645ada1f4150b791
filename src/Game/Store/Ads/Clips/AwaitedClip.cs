namespace Pelloria.Game;

/// <summary>
/// A clip that the player watches for something in a window. Clips that were asked for elsewhere are reported to the
/// window, too, and do not count.
/// </summary>
internal sealed class AwaitedClip(AdMobController.AdPlacement placement)
{
    private Action? onSeen,
        onFailed;

    /// <summary>The player has asked for the clip, and it has not ended yet.</summary>
    public bool IsAwaited { get; private set; }

    private static AdMobController Clips => AdMobController.Instance;

    /// <summary>The window opens.</summary>
    /// <param name="whenSeen">Called when the player has seen the clip to its end.</param>
    /// <param name="whenFailed">Called when the player has closed the clip before its end.</param>
    public void Listen(Action whenSeen, Action? whenFailed = null)
    {
        (onSeen, onFailed) = (whenSeen, whenFailed);
        AdMobController.OnClipCompleted += OnCompleted;
        AdMobController.OnClipFailed += OnFailed;
    }

    /// <summary>The window closes.</summary>
    public void StopListening()
    {
        AdMobController.OnClipCompleted -= OnCompleted;
        AdMobController.OnClipFailed -= OnFailed;
        IsAwaited = false;
    }

    public void Play()
    {
        IsAwaited = true;
        Clips.ShowClip(placement);
    }

    private void OnCompleted()
    {
        if (TryEndWait())
            onSeen?.Invoke();
    }

    private void OnFailed()
    {
        if (TryEndWait())
            onFailed?.Invoke();
    }

    /// <returns>False for a clip that was asked for elsewhere.</returns>
    private bool TryEndWait()
    {
        if (!IsAwaited || Clips.CurrentPlacement != placement)
            return false;
        IsAwaited = false;
        return true;
    }
}
