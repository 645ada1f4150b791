using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The number of moves left, and what happens beside the board as it runs low.</summary>
public partial class LevelScreen
{
    private const int MaxMovesForVideo = 11, MovesForPowerHint = 10, MovesOfFear = 3, MovesOfWarning = 5;

    /// <summary>Over the number: what it counts.</summary>
    public TextView? MovesCaption;

    /// <summary>How often the number has been written. A routine that counts it up sees by this that a move has changed it.</summary>
    private int movesWritten;

    /// <summary>A video for free moves was watched in this level.</summary>
    public bool HasWatchedFreeMovesVideo;

    /// <summary>Shows one move less than are left: the player sees the move gone before the board has settled.</summary>
    public void ShowMovesLeft()
    {
        ShowStrike();
        // Against the clock the text shows the seconds.
        if (TotalMoves < 0) return;
        var shown = Math.Max(MovesLeft - 1, 0);
        ShowMovesLeft(shown);
        if (shown == 0) HidePanels();
        if (shown <= MaxMovesForVideo) OfferMoves(shown);
        if (shown is > 0 and <= MovesOfFear && GirlCharacter.Instance != null)
            GirlCharacter.Instance.StartAfraidAnimation();
        if (MovesLeft <= MovesOfWarning) Object.PlaySound(BoardClips.Instance.FewMovesLeft);
        if (shown != MovesForPowerHint) return;
        StopPulse();
        StartRoutine(nameof(PulseUsefulPower));
    }

    public void ShowMovesLeft(int shown)
    {
        movesWritten++;
        if (MovesText != null) MovesText.Text = Math.Max(shown, 0).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>After a video the next one may still be loading: a button that has nothing to offer is hidden.</summary>
    public void HideMovesWithoutVideo()
    {
        if (!AdMobController.Instance.IsAdAvailable()) Show(FreeMovesButton, false);
    }

    /// <summary>At some counts the player can watch a video for more moves, once a level.</summary>
    private void OfferMoves(int shown)
    {
        var place = MovesLeftAtOffer.IndexOf(shown);
        if (place < 0 || place >= MoveOfferGains.Count) return;
        if (HasWatchedFreeMovesVideo || HasBeenRescued || FreeMovesButton == null
            || !AdMobController.Instance.IsAdAvailable()) return;
        MovesToAdd = MoveOfferGains[place];
        var text = FreeMovesButton.Find("Bg/Text");
        if (text != null) text.Require<TextView>().Text = TextOfMoves(MovesToAdd);
        FreeMovesButton.SetActive(true);
    }
}
