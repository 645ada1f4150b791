using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers a boost for watching an advertisement (a clip), in the window before a level. After a clip that was watched
/// to its end, the window <see cref="BoostVideoReward"/> shows which boost it was, and starts the level when it closes.
/// </summary>
internal sealed class BoostClip(BoostScreen window)
{
    /// <summary>Seconds without taps around the clip.</summary>
    private const float Pause = 1;

    private readonly AwaitedClip clip = new(AdMobController.AdPlacement.BoostScreen);

    /// <summary>Shows the help for the button, a moment after the window has opened.</summary>
    private Routine? help;

    /// <summary>The window opens.</summary>
    internal void StartListening()
    {
        clip.Listen(OnSeen, OnFailed);
        AdMobController.OnClipReady += ShowButton;
    }

    internal void StopListening()
    {
        AdMobController.OnClipReady -= ShowButton;
        clip.StopListening();
    }

    internal void ShowButton() =>
        window.VideoButton.SetShown(BoostLocks.IsAnyUnlocked && AdMobController.Instance.IsClipAvailable());

    /// <summary>Tells each player once what the button is for.</summary>
    internal void ExplainButton()
    {
        help?.Stop();
        var isOffered = window.VideoButton != null && window.VideoButton.ActiveSelf;
        if (isOffered && window.VideoHelp != null && !Settings.Has(BoostClipHelp.ShownKey))
            help = window.StartRoutine(BoostClipHelp.ShowSoon(window.VideoHelp));
    }

    internal void OnTap(Button button)
    {
        if (!ButtonTaps.TryTap(button, Pause))
            return;
        window.VideoHelp.SetShown(false);
        window.StartRoutine(PlayAfterTap());
    }

    private IEnumerator<Wait> PlayAfterTap()
    {
        yield return Wait.Seconds(GameUIController.TapDelay);
        clip.Play();
    }

    private void OnSeen()
    {
        // Until a level has begun with it.
        FreeBoost.IsOwed = true;
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.AddFreePowers(1);
        ClipCounts.Count(ClipResult.Completed);
        InputController.Instance.DisableInputFor(Pause);
        if (BoostVideoReward.TryOpen(window))
            return;
        window.GrantFreeBoost();
        window.StartLevel();
    }

    private void OnFailed()
    {
        ClipCounts.Count(ClipResult.Failed);
        ShowButton();
    }
}
