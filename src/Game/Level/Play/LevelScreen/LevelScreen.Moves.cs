using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows how many moves are left, and warns the player as they run low.</summary>
public partial class LevelScreen
{
    /// <summary>With so many moves on the screen, or fewer, each move plays a warning.</summary>
    private const int MovesForWarning = 4;

    /// <summary>With so many moves left, or fewer, the girl is afraid.</summary>
    internal const int MovesForFear = 3;

    /// <summary>Stands over the number of moves and says what it counts: "Moves" or "Time".</summary>
    public TextView? MovesCaption;

    public TextView? MovesText;

    internal MovesLabel MovesLabel => field ??= new MovesLabel(this);

    internal ExtraMovesBadge MovesBadge => field ??= new ExtraMovesBadge(this);

    public LevelMoves Moves { get; } = new();

    public int MovesLeft => Moves.Left;

    public int TotalMoves => Moves.Total;

    /// <summary>
    /// A move has begun. It is counted only when the board has settled, so the number already shows one less than
    /// <see cref="MovesLeft"/>.
    /// </summary>
    public void OnMoveStarted()
    {
        Combo.ShowNextStrike();
        if (!Moves.AreCounted)
            return;
        var shown = Math.Max(MovesLeft - 1, 0);
        MovesLabel.Show(shown);
        if (shown == 0)
            HidePanels();
        ClipButtons.Moves.OfferIfDue(shown);
        WarnOfFewMoves(shown);
    }

    private void WarnOfFewMoves(int shown)
    {
        if (shown is > 0 and <= MovesForFear && GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnMovesLow();
        if (shown <= MovesForWarning)
            Object.PlaySound(BoardClips.Instance.FewMovesLeft);
        if (shown == PowerReminder.MovesLeftAtStart)
            PowerBar.Reminder.Start();
    }
}
