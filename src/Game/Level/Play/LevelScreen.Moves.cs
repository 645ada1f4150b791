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
    private bool hasWatchedFreeMovesVideo;

    /// <summary>With so many moves left a video is offered that brings so many more.</summary>
    private readonly List<(int MovesLeft, int Gain)> moveOffers = [];

    /// <summary>What the video brings that is offered now.</summary>
    private int movesOffered;

    // ---- The number itself ----

    /// <summary>Against the clock, and until a level is read.</summary>
    private const int NoMoves = -1;

    public int MovesLeft { get; private set; } = NoMoves;

    /// <summary>All that the level has given so far, for reports.</summary>
    public int TotalMoves { get; private set; } = NoMoves;

    /// <summary>A level begins with so many moves.</summary>
    public void BeginWithMoves(int moves) => MovesLeft = TotalMoves = moves;

    /// <summary>A level against the clock begins: the moves of the level before must not end this one.</summary>
    public void BeginWithoutMoves() => MovesLeft = TotalMoves = NoMoves;

    public void UseMove() => MovesLeft--;

    /// <summary>The player has won or bought moves.</summary>
    internal void AddMoves(int moves)
    {
        MovesLeft += moves;
        TotalMoves += moves;
    }

    /// <summary>More moves are left, but the level has not given them: they were won at the wheel, after it was lost.</summary>
    internal void LeaveOutOfTotal(int moves) => TotalMoves -= moves;

    /// <summary>So many moves are left, whatever has become of the others.</summary>
    public void LeaveMoves(int moves) => MovesLeft = moves;

    // ---- What the player sees ----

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

    /// <summary>What a video would bring with so many moves left; none if there is no offer then.</summary>
    internal int? MovesOfferedAt(int movesLeft) =>
        moveOffers.FindIndex(offer => offer.MovesLeft == movesLeft) is >= 0 and var place ? moveOffers[place].Gain : null;

    /// <summary>At some counts the player can watch a video for more moves, once a level.</summary>
    private void OfferMoves(int shown)
    {
        if (MovesOfferedAt(shown) is not { } gain) return;
        if (hasWatchedFreeMovesVideo || HasBeenRescued || FreeMovesButton == null
            || !AdMobController.Instance.IsAdAvailable()) return;
        movesOffered = gain;
        var text = FreeMovesButton.Find("Bg/Text");
        if (text != null) text.Require<TextView>().Text = TextOfMoves(movesOffered);
        FreeMovesButton.SetActive(true);
    }
}
