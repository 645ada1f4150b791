using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the board of a level in: its frame slides from the side, then everything on it pops up, one diagonal after
/// the other.
/// </summary>
internal sealed class BoardEntrance(LevelScreen screen)
{
    /// <summary>By then <see cref="GoalsIntro"/> has shown the goals.</summary>
    private const float SlideDelay = 2.8f;

    // GoalsIntro.InputPause, LevelController.IntroTime and LevelScreen.OpeningDelay count with these.
    private const float SlideTime = 0.3f,
        DiagonalDelay = 0.05f;

    private readonly HiddenBoardParts hiddenParts = new();

    /// <summary>The board has slid in. From then on the layout decides where it stands.</summary>
    public bool HasSlidIn { get; private set; }

    /// <summary>A level opens, and its board is still away.</summary>
    public void Reset() => HasSlidIn = false;

    /// <summary>Makes everything on the board invisible, and lets it come in when the goals have been shown.</summary>
    public void Prepare()
    {
        var level = LevelController.Instance;
        var board = Board.Instance;
        if (level == null || level.BoardRoot == null || board == null)
            return;
        Reset();
        var root = level.BoardRoot;
        root.LocalPosition = new Vector3(root.LocalPosition.X, BoardPlacer.BoardPlace.Y, 0);
        board.PositiveAreas.ShowAreas();
        hiddenParts.Hide(board);
        SlideIn(root);
    }

    private void SlideIn(SceneObject root)
    {
        // A very wide window also shows the place beside the screen where the board waits.
        var visibility = root.GetOrAdd<GroupAlpha>();
        visibility.Alpha = 0;
        root.DoLocalMove(BoardPlacer.BoardPlace, SlideTime)
            .SetDelay(SlideDelay)
            .SetEase(Ease.OutBack)
            .OnStart(() => visibility.Alpha = 1)
            .OnComplete(() => screen.StartRoutine(PopUpCells()));
    }

    /// <summary>The window may have been turned while the board was sliding, so it is laid out now.</summary>
    private void EndSlide()
    {
        HasSlidIn = true;
        if (BoardLayout.Instance != null)
            BoardLayout.Instance.OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    private IEnumerator<Wait> PopUpCells()
    {
        var board = Board.Instance;
        if (board == null)
            yield break;
        EndSlide();
        board.StartRoutine(board.BoardSounds.PlayClip(BoardClips.Instance.SweetsAppear));

        foreach (var diagonal in Diagonals(board))
        {
            diagonal.ForEach(hiddenParts.PopUpOn);
            yield return Wait.Seconds(DiagonalDelay);
            // The player may have left the level.
            if (board == null)
                yield break;
        }

        hiddenParts.PopUpTheRest();
        board.MarkPiecesAppeared();
        screen.BossColourPulse.Start();
    }

    /// <summary>The cells of each anti-diagonal, from the top left corner to the bottom right one.</summary>
    internal static List<List<Cell>> Diagonals(Board board)
    {
        List<List<Cell>> diagonals = [];
        var lastSum = board.Grid.RowCount - 1 + board.Grid.ColumnCount - 1;
        for (var sum = 0; sum <= lastSum; sum++)
            diagonals.Add([.. board.Grid.Where(cell => cell.Row + cell.Column == sum)]);
        return diagonals;
    }
}
