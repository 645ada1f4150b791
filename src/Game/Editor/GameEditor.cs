using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level editor, with which designers make the levels of the game. This component joins its parts: the open level,
/// the board on which designers paint, and the windows.
/// </summary>
public sealed partial class GameEditor : Component
{
    /// <summary>
    /// Whether the program was started to make levels, which it says before the first scene. Nothing of a player is
    /// read, written or sent then.
    /// </summary>
    public static bool IsMakingLevels;

    private readonly CameraWidening camera = new();

    private LargeObjectLayer largeObjects = null!;

    private InnerGrid innerGrid = null!;

    // ---- Set by the template "GameEditor" ----

    public SceneObject CellContainer { get; set; } = null!;

    public SceneObject PieceContainer { get; set; } = null!;

    public SceneObject LargeThingContainer { get; set; } = null!;

    public SceneObject InnerGridContainer { get; set; } = null!;

    public SceneObject NumberContainer { get; set; } = null!;

    // ---- Its parts ----

    /// <summary>What the open level says, except its board.</summary>
    public EditorLevel Level { get; } = new();

    public EditorBoard Board { get; private set; } = null!;

    internal VersionGate Gate { get; private set; } = null!;

    protected override void OnCreate()
    {
        Board = new EditorBoard(Level, CellContainer, PieceContainer);
        largeObjects = new LargeObjectLayer(LargeThingContainer, Level, Board);
        innerGrid = new InnerGrid(InnerGridContainer, Board);
        Gate = new VersionGate(this);
        Questions = new QuestionBox(Clicks);
        windows = EditorWindows.MakeAll(this);
        camera.Begin();
        LoadLevel();
        Clicks.Begin();
    }

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    protected override void OnFrame() => camera.Stretch(CellContainer.Parent!);

    protected override void OnDestroy() => camera.End();

    // ---- The board behind the windows ----

    /// <summary>Shows as much of the board as the open window needs, with what the windows have changed.</summary>
    internal void ShowBoard()
    {
        const float numberDistance = 0.51f;
        var isSeen = Window.ShowsBoard;
        CellContainer.SetActive(isSeen);
        PieceContainer.SetActive(isSeen);
        Board.ShowSettings();

        foreach (var number in NumberContainer.Children.ToArray())
            Destroy(number);
        if (isSeen)
            GridNumbers.Add(NumberContainer, Board.Rows, Board.Columns, EditorBoard.FirstCell, numberDistance);

        innerGrid.Clear();
        Window.LayGrid(innerGrid);
        ShowLargeObjects();
    }

    /// <summary>Shows the objects of several cells as the windows have them now.</summary>
    internal void ShowLargeObjects()
    {
        if (Window.ShowsBoard)
            largeObjects.Show(LargeObjectKinds.All, EditorBoard.FirstCell);
        else
            largeObjects.Show(Window.KindsOnGrid ?? [], InnerGrid.FirstCell);
    }

    /// <summary>Presses that a control takes never come here.</summary>
    private void OnTouch(Touch touch)
    {
        if (Questions.IsOpen || Clicks.IsOn || !Gate.IsUnlocked)
            return;
        if (HitArea.At(touch.Position, 1 << Window.ClickedLayer) is { } hit)
            Window.OnCellClicked(hit.Object);
    }
}
