using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends the celebration of a won level at once, when the player closes the program: nothing that it still brings is
/// lost. The program closes before the next frame, so the game runs on in here until the win has been recorded.
/// </summary>
internal static class CelebrationEnd
{
    /// <summary>
    /// The win is recorded after a few frames. If it never were, the program must close all the same.
    /// </summary>
    private const int MaxFrames = 10;

    internal static void RunUntil(Func<bool> isRecorded, Board board)
    {
        // Closed from outside, while another window has the focus, nothing would move.
        Stage.Current.SetFocus(true);
        board.ClosingSkip.RunToEnd();
        for (var frame = 0; frame < MaxFrames && !isRecorded(); frame++)
            Stage.Current.Step();
    }
}
