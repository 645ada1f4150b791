using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives a player who goes on after a loss the moves for that. In a level against the clock, each of them is worth
/// <see cref="MoveCredit.SecondsPerMove"/>.
/// </summary>
internal sealed class RescueMoves(LevelScreen screen)
{
    /// <summary>Moves for the price of the offer. txt_moreMoves speaks of several.</summary>
    internal const int ForCoins = 5;

    /// <summary>
    /// Moves for watching an advertising clip. The picture "power-8" says "+3", and "power-8-seconds" says "+9": the
    /// box shows them. A boost has the same pictures, and a crown has the first, so another number needs its own.
    /// </summary>
    internal const int ForClip = 3;

    /// <summary>Seconds for which the window of the offer still hides the middle of the board.</summary>
    private const float WindowClosing = 0.25f;

    /// <summary>Gives the player moves at once, and then counts them up one by one on the screen.</summary>
    internal IEnumerator<Wait> Add(int count)
    {
        var isTimed = LevelScreen.IsTimed;
        if (isTimed)
            Board.Instance!.MoveCredit.GiveMoves(count);
        else
            screen.Moves.Add(count);
        var movesLeft = screen.MovesLeft;

        yield return screen.StartRoutine(screen.MovesBadge.Show(count, WindowClosing));
        // The clock shows its new seconds by itself.
        if (!isTimed)
            yield return screen.StartRoutine(screen.MovesLabel.CountUpMoves(count, movesLeft));
    }

    /// <summary>
    /// Opens a window in which the moves come out of a box, which also gives them. An edition without such a window
    /// adds them as it does for coins.
    /// </summary>
    internal void GiveForClip()
    {
        if (!RewardBoxWindow.IsInEdition || RewardBoxWindow.Open() is not { } box)
        {
            screen.StartRoutine(Add(ForClip));
            return;
        }

        // The box stays on the screen. But as it is no longer in the stack of windows, the level goes on below it.
        ScreenStack.Instance.PopScreen();
        screen.Shade.Darken();
        screen.StartRoutine(ShowMovesIn(box));
    }

    private IEnumerator<Wait> ShowMovesIn(RewardBoxWindow box)
    {
        // The board is kept from the player: a swap before the moves have landed would lose the level once more.
        using var hold = Board.Instance!.Busy.For("moves of a clip");
        yield return screen.StartRoutine(new LevelRewardBox(box).ShowMoves(ForClip));
    }
}
