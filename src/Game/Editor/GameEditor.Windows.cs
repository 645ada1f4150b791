using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the open window of the editor, and leads from one window to another.</summary>
public sealed partial class GameEditor
{
    /// <summary>In the points in which the windows count.</summary>
    internal static readonly GuiArea WholeScreen = new(X: 0, Y: 0, Width: 480, Height: 320);

    private static readonly GuiArea DialogArea = new(X: 80, Y: 100, Width: 320, Height: 140);

    /// <summary>Windows have no ground, so that the board is seen behind them.</summary>
    private static readonly GuiSkin WindowSkin = GuiSkin.Default with { Window = Color.Clear };

    /// <summary>Lies over the window while something is asked.</summary>
    private static readonly Color Shade = Color.Parse("#35143f66");

    private Dictionary<EditorScreen, EditorWindow> windows = [];

    /// <summary>The window that is open.</summary>
    public EditorScreen Screen { get; private set; } = EditorScreen.Panel;

    private EditorWindow Window => windows[Screen];

    internal DoubleClickGuard Clicks { get; } = new();

    internal QuestionBox Questions { get; private set; } = null!;

    /// <summary>
    /// What is painted on the cells that are clicked: the code of a cell or, in the window for things, the id of a
    /// thing. null until it is picked.
    /// </summary>
    internal int? PickedId { get; set; }

    /// <summary>The main panel is open, and nothing is asked.</summary>
    internal bool IsPanelOpen => Screen == EditorScreen.Panel && !Questions.IsOpen && Gate.IsUnlocked;

    /// <summary>
    /// Draws the open window. Called in each frame by the <see cref="GuiLayer"/> beside this component.
    /// </summary>
    public void OnGui()
    {
        if (!Gate.IsUnlocked)
        {
            Gui.Window(0, DialogArea, VersionGate.Title, Gate.Draw);
            return;
        }

        Gui.Skin = WindowSkin;
        Gui.Window((int)Screen + 1, WholeScreen, "", Window.Draw);
        if (Questions.IsOpen)
        {
            GuiCover.Lay(WholeScreen, Shade);
            Gui.Skin = GuiSkin.Default;
            Gui.Window(0, DialogArea, "", Questions.Draw);
        }

        Clicks.Protect(WholeScreen);
    }

    /// <summary>Opens a window in place of the one that is open.</summary>
    public void Open(EditorScreen next)
    {
        Window.Store();
        // A number means one thing among the codes of cells, and another among the ids of things.
        if (Screen == EditorScreen.Pieces || next == EditorScreen.Pieces)
            PickedId = null;
        Screen = next;
        Window.Begin();
        ShowBoard();
        Clicks.Begin();
    }
}
