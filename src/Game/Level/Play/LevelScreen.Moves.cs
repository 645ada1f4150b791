using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the moves that are left, and warns the player as they run low.</summary>
public partial class LevelScreen
{
    /// <summary>Stands for "no count of moves": in a level against the clock, and until a level is read.</summary>
    private const int NoMoves = -1;

    /// <summary>
    /// With so many moves on the screen each move plays a warning, and at last the girl beside the board is afraid.
    /// </summary>
    private const int MovesForWarning = 4,
        MovesForFear = 3;

    /// <summary>Stands over the number of moves and says what it counts: "Moves" or "Time".</summary>
    public TextView? MovesCaption;

    public TextView? MovesText;

    internal MovesLabel MovesLabel => field ??= new MovesLabel(this);

    internal ExtraMovesBadge MovesBadge => field ??= new ExtraMovesBadge(this);

    public int MovesLeft { get; private set; } = NoMoves;

    /// <summary>All moves that the player has had in this level, used or not. Reports tell it.</summary>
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

    /// <summary>The player has lost the level, and goes on with so many moves.</summary>
    internal void GoOnWithMoves(int moves)
    {
        // Both are below 0 if the level had no count of moves.
        MovesLeft = Math.Max(MovesLeft, 0) + moves;
        TotalMoves = Math.Max(TotalMoves, 0) + moves;
    }

    /// <summary>Reports leave out the moves that the player has won at the wheel, after the level was lost.</summary>
    internal void ExcludeFromTotal(int moves) => TotalMoves -= moves;

    /// <summary>The closing sequence of a won level takes the moves that it has no use for.</summary>
    public void SetMovesLeft(int moves) => MovesLeft = moves;

    /// <summary>
    /// A move has begun. It is counted only when the board has settled, so the number already shows one less than
    /// <see cref="MovesLeft"/>.
    /// </summary>
    public void OnMoveBegun()
    {
        Combo.ShowNextStrike();
        var isAgainstClock = TotalMoves < 0;
        if (isAgainstClock)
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
            GirlCharacter.Instance.StartAfraidAnimation();
        if (shown <= MovesForWarning)
            Object.PlaySound(BoardClips.Instance.FewMovesLeft);
        if (shown == PowerReminder.FirstMove)
            PowerBar.Reminder.Begin();
    }
}
