using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Skipping the show of a won level. It gets dark, and there the game runs through the rest at once, so that skipping
/// earns the same as watching. Only a show that never ends is cut.
/// </summary>
public sealed class ClosingSkip : PartOfBoard
{
    /// <summary>The window that says "Tap to skip".</summary>
    private const string Offer = "tap_to_skip";

    /// <summary>
    /// After the player's tap the game has run through the rest, or given up. From here on every step of the show
    /// leaves out what it can.
    /// </summary>
    internal bool IsSkipped { get; private set; }

    /// <summary>
    /// An estimate of what the specials will bring, in case the show is cut; 0 once they have gone off.
    /// </summary>
    private int pointsIfCut;

    /// <summary>The player has tapped to skip. The show may still run, in the dark.</summary>
    internal bool HasTapped { get; private set; }

    /// <summary>Points that the level's result adds for what was cut.</summary>
    internal int PointsMissed => IsSkipped ? pointsIfCut : 0;

    // ---- The offer ----

    /// <param name="specials">What the moves that are left will become.</param>
    internal void Expect(List<int> specials) => pointsIfCut = specials.Sum(ExpectedPoints);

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
        StartRoutine(SkipInTheDark());
    }

    private IEnumerator<Wait> SkipInTheDark()
    {
        yield return Wait.Seconds(BoardShade.DarkeningTime);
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
            var isDone = Board.ClosingSequence.IsOver && !Board.Victory.IsShown;
            if (!isDone && Clock.Frame < lastFrame)
                return true;
            End(isDone);
            return false;
        }
    }

    /// <param name="isDone">False for a show that never ends: what is missing is cut.</param>
    private void End(bool isDone)
    {
        IsSkipped = true;
        if (isDone)
            pointsIfCut = 0;
        else
            CloseOffer();
    }
}
