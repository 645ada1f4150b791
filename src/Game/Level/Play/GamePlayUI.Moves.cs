using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The number of moves left, and what happens beside the board as it runs low.</summary>
public partial class GamePlayUI
{
    private const int MaxMovesForVideo = 11, MovesForPowerHint = 10, MovesOfFear = 3, MovesOfWarning = 5;

    /// <summary>Over the number: what it counts.</summary>
    public TextView? movesCaption;

    /// <summary>How often the number has been written. A routine that counts it up sees by this that a move has changed it.</summary>
    private int movesWritten;

    /// <summary>A video for free moves was watched in this level.</summary>
    public bool hasWatchedFreeMovesVideo;

    /// <summary>Shows one move less than are left: the player sees the move gone before the board has settled.</summary>
    public void updateMovesCountText(bool doHighLight)
    {
        ShowStrike();
        // Against the clock the text shows the seconds.
        if (totalMoves < 0) return;
        var shown = Math.Max(moveCount - 1, 0);
        updateMovesCountText(shown, doHighLight);
        if (shown == 0) HidePanels();
        if (shown <= MaxMovesForVideo) OfferMoves(shown);
        if (shown is > 0 and <= MovesOfFear && Girl_Character.instance != null)
            Girl_Character.instance.StartAfraidAnimation();
        if (moveCount <= MovesOfWarning) Object.audio_playOneShot(GamePlaySounds.instance.MatchClipFiveRemain);
        if (shown != MovesForPowerHint) return;
        StopPulse();
        StartRoutine(nameof(CheckForPowerAnimation));
    }

    public void updateMovesCountText(int MovesCount, bool doHighLight)
    {
        movesWritten++;
        if (txtMoves != null) txtMoves.Text = Math.Max(MovesCount, 0).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>After a video the next one may still be loading: a button that has nothing to offer is hidden.</summary>
    public void HideMovesWithoutVideo()
    {
        if (!AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.FreeMoves)) Show(freeMovesButton, false);
    }

    /// <summary>At some counts the player can watch a video for more moves, once a level.</summary>
    private void OfferMoves(int shown)
    {
        var place = WatchVideoMoves.IndexOf(shown);
        if (place < 0 || place >= WatchVideoMovesToAdd.Count) return;
        if (hasWatchedFreeMovesVideo || HasWatchedVideoInRescue || freeMovesButton == null
            || !AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.FreeMoves)) return;
        movesToAdd = WatchVideoMovesToAdd[place];
        var text = freeMovesButton.Find("Bg/Text");
        if (text != null) text.Require<TextView>().Text = TextOfMoves(movesToAdd);
        freeMovesButton.SetActive(true);
    }
}
