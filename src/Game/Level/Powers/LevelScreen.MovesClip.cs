using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a button beside the board that offers a clip for more moves, as they run low.</summary>
public partial class LevelScreen
{
    private const int MostMovesForClip = 11;

    internal MoveOffers MoveOffers { get; } = new();

    /// <summary>How many moves the clip brings whose button is on the screen.</summary>
    private int movesOffered;

    /// <summary>After a clip the next one may still be loading: a button that has nothing to offer is hidden.</summary>
    public void HideMovesWithoutVideo()
    {
        if (!AdMobController.Instance.IsAdAvailable())
            Show(FreeMovesButton, false);
    }

    private void OfferMoves(int movesLeft)
    {
        if (movesLeft > MostMovesForClip || HasBeenRescued || MoveOffers.GainAt(movesLeft) is not { } gain)
            return;
        if (FreeMovesButton == null || !AdMobController.Instance.IsAdAvailable())
            return;
        movesOffered = gain;
        var text = FreeMovesButton.Find("Bg/Text");
        if (text != null)
            text.Require<TextView>().Text = TextOfMoves(movesOffered);
        FreeMovesButton.SetActive(true);
    }
}
