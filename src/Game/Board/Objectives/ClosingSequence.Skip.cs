using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Skipping the show of a won level. It gets dark, and there the game runs through the rest at once, so that skipping
/// earns the same as watching. Only a show that never ends is cut.
/// </summary>
public sealed partial class ClosingSequence
{
    private const string SkipScreen = "tap_to_skip";

    /// <summary>The player has tapped.</summary>
    private bool isSkipWished;

    /// <summary>The game has run through the rest, or given up. From here on nothing more is shown.</summary>
    private bool isSkipped;

    /// <summary>An estimate of what the specials would still bring, in case the show is cut.</summary>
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
        if (isSkipWished)
            return;
        isSkipWished = true;
        // "Tap to skip" lies above the darkness.
        var offer = ScreenStack.Instance.FindScreen(SkipScreen);
        if (offer != null)
            offer.Require<WindowTransition>().ShrinkAway();
        LevelScreen.Instance!.Darken(FinalDarkness, hidesAll: true);
        StartRoutine(SkipInTheDark());
    }

    private IEnumerator<Wait> SkipInTheDark()
    {
        yield return Wait.Seconds(LevelScreen.DarkeningTime);
        RunToEnd();
    }

    internal void RunToEnd()
    {
        const int longest = 180;
        var last = Clock.Frame + (int)(longest / Clock.FrameTime);
        Stage.Current.FastForward(() =>
        {
            var isOver = hasClosingEnded && !isCelebrating;
            if (!isOver && Clock.Frame < last)
                return true;
            isSkipped = true;
            if (isOver)
                pointsIfSkipped = 0;
            else
                ScreenStack.Instance.Close(SkipScreen);
            return false;
        });
    }

    /// <summary>
    /// Whoever lets the board settle asks this first. If the show was cut, it is over now, and the board stays as it
    /// is.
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
