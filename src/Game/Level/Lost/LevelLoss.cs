using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a level that is lost for good: the screen fades out, the window of a lost level opens, and the board is
/// removed.
/// </summary>
internal sealed class LevelLoss(LevelScreen screen)
{
    private const float FadeTime = 0.1f;

    /// <summary>Seconds without taps while the window of a lost level opens.</summary>
    private const float WindowOpening = 0.5f;

    private SceneObject FadingPart => screen.Object.Require(LevelScreen.SafeArea);

    /// <summary>The player has given up the level, and so has lost it.</summary>
    /// <param name="delay">Seconds until the loss is shown.</param>
    /// <param name="closesProgram">The player gave up to close the program, which ends as soon as the loss is
    /// saved.</param>
    internal void GiveUp(float delay, bool closesProgram = false)
    {
        if (LevelController.Instance != null)
            LevelController.Instance.MarkGivenUp();
        screen.StartRoutine(Show(delay, closesProgram));
    }

    /// <summary>More moves would not help, or the player has declined the offer to play on.</summary>
    internal void Lose(float delay = 0) => screen.StartRoutine(Show(delay, closesProgram: false));

    private IEnumerator<Wait> Show(float delay, bool closesProgram)
    {
        if (delay > 0)
        {
            // The screen stays dark between the window that has just closed and the one that tells of the loss.
            Darkness.StayFor(delay);
            yield return Wait.Seconds(delay);
        }

        // The player may have left the level, now or during the next wait.
        if (LevelController.Instance == null)
            yield break;
        screen.HidePanels();
        FadingPart.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        GameEvents.LevelLost(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        Darkness.StayFor(FadeTime);
        yield return Wait.Seconds(FadeTime);

        if (LevelController.Instance == null)
            yield break;
        OpenWindow();
        if (!LevelScreen.IsSeasonLevel)
            RescueRecord.RecordLoss(LevelController.Instance.RescueCount);
        RemoveLevel();
        // Not earlier: by now everything that the loss changes has been saved.
        if (closesProgram)
            DeviceScreen.Window.Close();
    }

    /// <summary>The window copies the goals that were left from the screen, which still shows them.</summary>
    private static void OpenWindow()
    {
        if (EventLevelWindows.Lost is { } window)
            ScreenStack.Instance.OpenScreen(window);
        InputController.Instance.DisableInputFor(WindowOpening);
    }

    private void RemoveLevel()
    {
        screen.HideCompanions();
        screen.ResetLevel();
    }

    /// <summary>
    /// Makes the screen visible again. Called when it has closed: any earlier, the pause button would be seen shrinking
    /// away.
    /// </summary>
    internal void EndFadeOut() => EngineObject.Destroy(FadingPart.Get<GroupAlpha>());
}
