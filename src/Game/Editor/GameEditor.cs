using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level editor, with which designers make the levels of the game. This component joins its parts: the open level
/// and its files, the board on which designers paint, and the windows.
/// </summary>
public sealed class GameEditor : Component
{
    /// <summary>
    /// Whether the program was started to make levels. Set before the first scene. Makers play as a player of their
    /// own, whose files lie in another folder. No records of levels are kept, and nothing goes to the cloud.
    /// </summary>
    public static bool IsMakingLevels;

    private readonly CameraWidening camera = new();

    // ---- Set by the template "GameEditor" ----

    public SceneObject CellContainer { get; set; } = null!;

    public SceneObject ThingContainer { get; set; } = null!;

    public SceneObject LargeObjectContainer { get; set; } = null!;

    public SceneObject InnerGridContainer { get; set; } = null!;

    public SceneObject NumberContainer { get; set; } = null!;

    // ---- Its parts, which OnCreate makes ----

    /// <summary>What the open level says, except its board.</summary>
    public EditorLevel Level { get; } = new();

    public EditorBoard Board { get; private set; } = null!;

    internal BoardView BoardView { get; private set; } = null!;

    internal LevelSession Session { get; private set; } = null!;

    internal LevelSaver Saver { get; private set; } = null!;

    internal SaveQuestions SaveQuestions { get; private set; } = null!;

    internal DialogBox Dialog { get; private set; } = null!;

    internal EditorWindows Windows { get; private set; } = null!;

    internal VersionGate Gate { get; private set; } = null!;

    internal DoubleClickGuard ClickGuard { get; } = new();

    /// <summary>
    /// What is painted on the cells that are clicked: the code of a cell or, in the window for things, the id of a
    /// thing. null until it is picked.
    /// </summary>
    internal int? SelectedId { get; set; }

    protected override void OnCreate()
    {
        // The view takes hold of the board at once. All other parts ask the editor for each other when they need them.
        Board = new EditorBoard(Level, CellContainer, ThingContainer);
        BoardView = new BoardView(this);
        Session = new LevelSession(this);
        Saver = new LevelSaver(this);
        SaveQuestions = new SaveQuestions(this);
        Dialog = new DialogBox(ClickGuard);
        Gate = new VersionGate(this);
        Windows = new EditorWindows(this);
        camera.Widen();
        Session.Load();
        ClickGuard.Start();
    }

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    protected override void OnFrame()
    {
        // All containers above lie below one object.
        var board = CellContainer.Parent!;
        camera.Stretch(board);
    }

    protected override void OnDestroy() => camera.Restore();

    /// <summary>Whether the program may close. If not, the designer is asked what becomes of the changes.</summary>
    public static bool MayClose()
    {
        var editor = Stage.Current.FindFirst<GameEditor>();
        return editor == null || editor.SaveQuestions.MayClose();
    }

    // ---- The windows ----

    public EditorWindowId Screen => Windows.OpenId;

    internal EditorWindow Window => Windows.OpenWindow;

    /// <summary>The main panel is open, and nothing is asked.</summary>
    internal bool IsPanelOpen => Screen == EditorWindowId.Panel && !Dialog.IsOpen && Gate.IsUnlocked;

    /// <summary>Opens a window in place of the one that is open.</summary>
    public void Open(EditorWindowId next) => Windows.Open(next);

    /// <summary>Called in each frame by the <see cref="GuiLayer"/> beside this component.</summary>
    public void OnGui() => Windows.Draw();

    /// <summary>Presses that a control takes never come here.</summary>
    private void OnTouch(Touch touch)
    {
        if (Dialog.IsOpen || ClickGuard.IsActive || !Gate.IsUnlocked)
            return;
        if (HitArea.At(touch.Position, layerMask: 1 << Window.ClickedLayer) is { } hit)
            Window.OnCellClicked(hit.Object);
    }
}
