using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the board of a level in: its frame slides from the side, then everything on it pops up, one diagonal after
/// the other.
/// </summary>
public partial class LevelScreen
{
    private const float SlideDelay = 2.8f,
        SlideTime = 0.3f,
        PopTime = 0.3f,
        DiagonalDelay = 0.05f;

    /// <summary>Sweets pop up to this size, and then shrink to their own.</summary>
    private const float Swelling = 1.2f;

    /// <summary>The board has slid in. From then on the layout decides where it stands.</summary>
    public bool IsBoardIn { get; private set; }

    /// <summary>Something on the board that is still invisible and will pop up.</summary>
    /// <param name="Scale">Its own size.</param>
    /// <param name="Swells">It is a little too large for a moment.</param>
    private sealed record WaitingPart(SceneObject Part, Vector3 Scale, bool Swells);

    private readonly List<WaitingPart> waitingParts = [];

    /// <summary>
    /// Particles on these parts. They have no size that could be zero, so they are switched off until all has popped
    /// up.
    /// </summary>
    private readonly List<SceneObject> waitingParticles = [];

    /// <summary>Makes everything on the board invisible, and lets it come in 2.8 s later.</summary>
    public void BringBoardIn()
    {
        var level = LevelController.Instance;
        if (level == null || level.BoardRoot == null || Board.Instance == null)
            return;
        var board = level.BoardRoot;
        board.LocalPosition = new Vector3(board.LocalPosition.X, BoardLayout.BoardHeight, 0);
        waitingParts.Clear();
        waitingParticles.Clear();
        IsBoardIn = false;
        Board.Instance.PositiveAreas.MarkPositiveAreas();
        foreach (var cell in Board.Instance.Grid)
            foreach (var part in PartsOf(cell))
                HidePart(part, swells: part == cell.Piece);
        var isBesidePanels = OrientationDetector.IsLandscape && !IsIntroLevel;
        board
            .DoMoveX(isBesidePanels ? 0.5f : 0, SlideTime)
            .SetDelay(SlideDelay)
            .SetEase(Ease.OutBack)
            .OnComplete(() => StartRoutine(PopUpCells()));
    }

    /// <summary>The cells of each anti-diagonal, from the top left corner to the bottom right one.</summary>
    public static List<List<Cell>> Diagonals(Board board)
    {
        List<List<Cell>> diagonals = [];
        for (var sum = 0; sum <= board.Grid.RowCount + board.Grid.ColumnCount - 2; sum++)
            diagonals.Add([.. board.Grid.Where(cell => cell.Row + cell.Column == sum)]);
        return diagonals;
    }

    private IEnumerator<Wait> PopUpCells()
    {
        var board = Board.Instance;
        if (board == null)
            yield break;
        // The window may have been turned while the board was sliding.
        IsBoardIn = true;
        if (BoardLayout.Instance != null)
            BoardLayout.Instance.OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
        board.StartRoutine(board.BoardSounds.PlayClip(BoardClips.Instance.SweetsAppear));
        foreach (var diagonal in Diagonals(board))
        {
            foreach (var part in diagonal.SelectMany(PartsOf))
                PopUp(part);
            yield return Wait.Seconds(DiagonalDelay);
            if (board == null)
                yield break;
        }

        // Objects that cover several cells belong to no diagonal.
        foreach (var waiting in waitingParts.ToArray())
            PopUp(waiting.Part);
        foreach (var particle in waitingParticles)
            if (particle != null)
                particle.SetActive(true);
        waitingParticles.Clear();
        board.NoteEntered();
        if (ShownBossRows.Length > 0)
            StartPulsingBossColours();
    }

    private static IEnumerable<SceneObject> PartsOf(Cell cell)
    {
        foreach (var part in cell.Tile.Children)
            if (Spotlight.HiddenCellParts.Contains(part.Name))
                yield return part;
        if (cell.Piece != null)
            yield return cell.Piece;
    }

    /// <param name="swells">True for what stands on a cell. Jelly, biscuits and trays only grow.</param>
    private void HidePart(SceneObject part, bool swells)
    {
        if (waitingParts.Exists(one => one.Part == part))
            return;
        waitingParts.Add(new WaitingPart(part, part.LocalScale, swells));
        part.LocalScale = new Vector3(0, 0, 1);
        foreach (var view in part.GetAllBelow<ParticleView>())
        {
            var particle = view.Object;
            if (particle == part || !particle.ActiveSelf)
                continue;
            particle.SetActive(false);
            waitingParticles.Add(particle);
        }
    }

    private void PopUp(SceneObject part)
    {
        var waiting = waitingParts.Find(one => one.Part == part);
        if (waiting is null)
            return;
        waitingParts.Remove(waiting);
        var ownScale = waiting.Scale;
        if (!waiting.Swells)
        {
            part.DoScale(ownScale, PopTime).SetEase(Ease.Linear);
            return;
        }

        part.DoScale(ownScale * new Vector3(Swelling, Swelling, 1), PopTime)
            .SetEase(Ease.Linear)
            .OnComplete(() => part.DoScale(ownScale, PopTime).SetEase(Ease.Linear));
    }
}
