using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the board of a level in: its frame slides from the side, then everything on it pops up, one diagonal after
/// the other.
/// </summary>
internal sealed class BoardEntrance(LevelScreen screen)
{
    private const float SlideDelay = 2.8f,
        SlideTime = 0.3f,
        PopTime = 0.3f,
        DiagonalDelay = 0.05f;

    /// <summary>Sweets pop up to this size, and then shrink to their own.</summary>
    private const float Swelling = 1.2f;

    /// <summary>In a wide window the board stands a little further to the right, beside the panels.</summary>
    private const float PlaceBesidePanels = 0.5f;

    /// <summary>Something on the board that is still invisible and will pop up.</summary>
    /// <param name="Scale">Its own size.</param>
    /// <param name="Swells">It is a little too large for a moment.</param>
    private sealed record HiddenPart(SceneObject Part, Vector3 Scale, bool Swells);

    private readonly List<HiddenPart> hiddenParts = [];

    /// <summary>
    /// Particles on these parts. They have no size that could be zero, so they are switched off until all has popped
    /// up.
    /// </summary>
    private readonly List<SceneObject> hiddenParticles = [];

    /// <summary>The board has slid in. From then on the layout decides where it stands.</summary>
    public bool HasSlidIn { get; private set; }

    /// <summary>A level opens, and its board is still away.</summary>
    public void Reset() => HasSlidIn = false;

    /// <summary>Makes everything on the board invisible, and lets it come in 2.8 s later.</summary>
    public void Begin()
    {
        var level = LevelController.Instance;
        var board = Board.Instance;
        if (level == null || level.BoardRoot == null || board == null)
            return;
        Reset();
        var root = level.BoardRoot;
        root.LocalPosition = new Vector3(root.LocalPosition.X, BoardLayout.BoardHeight, 0);
        board.PositiveAreas.MarkPositiveAreas();
        HideParts(board);
        SlideIn(root);
    }

    private void SlideIn(SceneObject root)
    {
        var isBesidePanels = OrientationDetector.IsLandscape && !LevelScreen.IsIntroLevel;
        root.DoMoveX(isBesidePanels ? PlaceBesidePanels : 0, SlideTime)
            .SetDelay(SlideDelay)
            .SetEase(Ease.OutBack)
            .OnComplete(() => screen.StartRoutine(PopUpCells()));
    }

    private IEnumerator<Wait> PopUpCells()
    {
        var board = Board.Instance;
        if (board == null)
            yield break;
        HasSlidIn = true;
        // The window may have been turned while the board was sliding.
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

        PopUpTheRest();
        board.NoteEntered();
        screen.BossColourPulse.Begin();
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

    /// <summary>What a cell has that pops up: its sweet, and jelly, stones and the like.</summary>
    private static IEnumerable<SceneObject> PartsOf(Cell cell)
    {
        foreach (var part in cell.Tile.Children)
            if (Spotlight.HiddenCellParts.Contains(part.Name))
                yield return part;
        if (cell.Piece != null)
            yield return cell.Piece;
    }

    // ---- Hidden, and shown again ----

    private void HideParts(Board board)
    {
        hiddenParts.Clear();
        hiddenParticles.Clear();
        foreach (var cell in board.Grid)
            foreach (var part in PartsOf(cell))
                // Jelly, biscuits and trays only grow. What stands on them swells.
                Hide(part, swells: part == cell.Piece);
    }

    private void Hide(SceneObject part, bool swells)
    {
        // An object of several cells is met once for each.
        if (hiddenParts.Exists(hidden => hidden.Part == part))
            return;
        hiddenParts.Add(new HiddenPart(part, part.LocalScale, swells));
        part.LocalScale = new Vector3(0, 0, 1);
        foreach (var view in part.GetAllBelow<ParticleView>())
        {
            var particle = view.Object;
            if (particle == part || !particle.ActiveSelf)
                continue;
            particle.SetActive(false);
            hiddenParticles.Add(particle);
        }
    }

    private void PopUp(SceneObject part)
    {
        var hidden = hiddenParts.Find(one => one.Part == part);
        if (hidden is null)
            return;
        hiddenParts.Remove(hidden);
        var ownScale = hidden.Scale;
        if (!hidden.Swells)
        {
            part.DoScale(ownScale, PopTime).SetEase(Ease.Linear);
            return;
        }

        part.DoScale(ownScale * new Vector3(Swelling, Swelling, 1), PopTime)
            .SetEase(Ease.Linear)
            .OnComplete(() => part.DoScale(ownScale, PopTime).SetEase(Ease.Linear));
    }

    /// <summary>Shows the particles, and whatever has left its cell before the turn of its diagonal.</summary>
    private void PopUpTheRest()
    {
        foreach (var hidden in hiddenParts.ToArray())
            PopUp(hidden.Part);
        foreach (var particle in hiddenParticles)
            if (particle != null)
                particle.SetActive(true);
        hiddenParticles.Clear();
    }
}
