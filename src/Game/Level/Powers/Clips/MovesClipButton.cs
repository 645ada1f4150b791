using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a button on the level's screen that offers an advertising clip for more moves, as they run low.
/// </summary>
internal sealed class MovesClipButton(LevelScreen screen)
{
    /// <summary>With more moves left than these no clip is offered, whatever the server says.</summary>
    private const int MaxMovesLeft = 11;

    /// <summary>How many moves the offered clip brings.</summary>
    private int gain;

    internal MovesClipSchedule Schedule { get; } = new();

    internal void OfferIfDue(int movesLeft)
    {
        var hasBeenRescued = LevelController.Instance != null && LevelController.Instance.RescueCount > 0;
        if (movesLeft > MaxMovesLeft || hasBeenRescued || Schedule.GainAt(movesLeft) is not { } offeredGain)
            return;
        var button = screen.FreeMovesButton;
        if (button == null || !AdMobController.Instance.IsClipAvailable())
            return;
        gain = offeredGain;
        if (button.Find("Bg/Text") is { } text)
            text.Require<TextView>().Text = ExtraMovesBadge.TextOf(gain);
        button.SetActive(true);
    }

    internal void Hide() => screen.FreeMovesButton.SetShown(false);

    /// <summary>The player has watched the clip. There is no other in this level.</summary>
    /// <returns>How many moves it brings.</returns>
    internal int Claim()
    {
        Schedule.MarkClaimed();
        Hide();
        return gain;
    }
}
