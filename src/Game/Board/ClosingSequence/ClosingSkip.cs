using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Skipping the show of a won level. It gets dark, and there the game runs through the rest at once, so that skipping
/// earns the same as watching. Only a show that never ends is cut.
/// </summary>
public sealed class ClosingSkip : BoardPart
{
    /// <summary>The window that says "Tap to skip".</summary>
    private const string Offer = "tap_to_skip";

    /// <summary>The player has tapped to skip. The show may still run, in the dark.</summary>
    internal bool HasTapped { get; private set; }

    /// <summary>
    /// The game has run through the rest of the show in the dark, or given up. Whatever step of the show still runs
    /// ends as soon as it can.
    /// </summary>
    internal bool IsSkipped { get; private set; }

    /// <summary>What the specials that the remaining moves become will bring, about.</summary>
    private int expectedPoints;

    /// <summary>Points that the level's result adds; 0 unless the show was cut.</summary>
    internal int PointsMissed { get; private set; }

    // ---- The offer ----

    /// <param name="specials">What the moves that are left will become.</param>
    internal void EstimatePoints(List<int> specials) => expectedPoints = ExpectedPoints.Of(specials, Grid);

    internal static void OpenOffer(LevelScreen screen)
    {
        var offer = ScreenStack.Instance.OpenScreen(Offer);
        if (offer != null)
            offer.SetParent(screen.Object, keepWorldTransform: false);
    }

    internal static void CloseOffer() => ScreenStack.Instance.Close(Offer);

    // ---- Skipping ----

    /// <summary>First it gets dark. Otherwise the board would be another one from one picture to the next.</summary>
    internal void Skip()
    {
        if (HasTapped)
            return;
        HasTapped = true;
        // "Tap to skip" lies above the darkness.
        var offer = ScreenStack.Instance.FindScreen(Offer);
        if (offer != null)
            offer.Require<WindowTransition>().StartClosingTweens();
        LevelScreen.Instance!.Shade.Darken(Victory.Darkness, hidesAll: true);
        StartRoutine(SkipWhenDark());
    }

    private IEnumerator<Wait> SkipWhenDark()
    {
        yield return Wait.Seconds(BoardShade.DarkeningTime);
        RunToEnd();
    }

    /// <summary>Plays the rest of the show at once, without drawing it.</summary>
    internal void RunToEnd()
    {
        const int secondsOfLongestShow = 180;
        var lastFrame = Clock.Frame + (int)(secondsOfLongestShow / Clock.FrameTime);

        Stage.Current.FastForward(PlayOnOrEnd);

        // Called before each frame that is played, until it returns false.
        bool PlayOnOrEnd()
        {
            if (!IsShowDone && Clock.Frame < lastFrame)
                return true;
            EndSkipping();
            return false;
        }
    }

    private bool IsShowDone => Board.ClosingSequence.IsOver && !Board.Victory.IsShown;

    private void EndSkipping()
    {
        IsSkipped = true;
        if (!IsShowDone)
            CutRest();
    }

    /// <summary>
    /// The show never ends by itself. The player gets the points that it would probably have brought, and the next cell
    /// that would be cleared or fall ends the show (<see cref="ClosingSequence.Abort"/>).
    /// </summary>
    private void CutRest()
    {
        PointsMissed = expectedPoints;
        CloseOffer();
    }
}
