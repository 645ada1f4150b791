using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Skipping the show of a won level. It gets dark, and there the game runs through the rest at once, so that skipping
/// earns the same as watching. Only a show that never ends is cut.
/// </summary>
public sealed partial class ClosingSequence
{
    private const string SkipScreen = "tap_to_skip";

    /// <summary>
    /// An estimate of what the specials will bring, in case the show is cut; 0 once they have gone off.
    /// </summary>
    private int pointsIfSkipped;

    internal bool IsSkipped => isSkipped;

    /// <summary>Points that the level's result adds for what was cut.</summary>
    internal int PointsMissed => isSkipped ? pointsIfSkipped : 0;

    private static void OpenSkipScreen(LevelScreen screen)
    {
        var skip = ScreenStack.Instance.OpenScreen(SkipScreen);
        if (skip != null)
            skip.SetParent(screen.Object, keepWorldTransform: false);
    }

    /// <summary>First it gets dark. Otherwise the board would be another one from one picture to the next.</summary>
    internal void Skip()
    {
        if (hasTappedToSkip)
            return;
        hasTappedToSkip = true;
        // "Tap to skip" lies above the darkness.
        var offer = ScreenStack.Instance.FindScreen(SkipScreen);
        if (offer != null)
            offer.Require<WindowTransition>().StartClosingTweens();
        LevelScreen.Instance!.Darken(FinalDarkness, hidesAll: true);
        StartRoutine(SkipInTheDark());
    }

    private IEnumerator<Wait> SkipInTheDark()
    {
        yield return Wait.Seconds(LevelScreen.DarkeningTime);
        RunToEnd();
    }

    /// <summary>Plays the rest of the show at once, without drawing it.</summary>
    internal void RunToEnd()
    {
        const int longestShow = 180;
        var lastFrame = Clock.Frame + (int)(longestShow / Clock.FrameTime);
        Stage.Current.FastForward(ContinueOrEnd);

        bool ContinueOrEnd()
        {
            var isDone = hasClosingEnded && !isCelebrating;
            if (!isDone && Clock.Frame < lastFrame)
                return true;
            EndSkipping(isDone);
            return false;
        }
    }

    /// <param name="isDone">False for a show that never ends: what is missing is cut.</param>
    private void EndSkipping(bool isDone)
    {
        isSkipped = true;
        if (isDone)
            pointsIfSkipped = 0;
        else
            ScreenStack.Instance.Close(SkipScreen);
    }

    /// <summary>
    /// Ends the show if it was cut. Whoever lets the board settle calls this first, and leaves the board as it is if
    /// the answer is true.
    /// </summary>
    internal bool EndIfSkipped()
    {
        if (!isSkipped)
            return false;
        hasClosingEnded = true;
        InputController.Instance.EnableInput();
        return true;
    }

    /// <summary>What a special brings about: a stripe clears a line, a wrapper the cells around it.</summary>
    private int ExpectedPoints(int special)
    {
        const int cellPoints = 25,
            linePoints = 275,
            wrapperPoints = 750;
        return special switch
        {
            SpecialType.StripeUp => Grid.RowCount * cellPoints + linePoints,
            SpecialType.StripeSide => Grid.ColumnCount * cellPoints + linePoints,
            _ => wrapperPoints,
        };
    }
}
