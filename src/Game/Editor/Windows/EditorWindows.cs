using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The windows of the level editor, of which one is open.</summary>
internal sealed class EditorWindows(GameEditor editor)
{
    /// <summary>All windows are laid out in 480 by 320 points, however large the screen is.</summary>
    internal static readonly GuiArea WholeScreen = new(X: 0, Y: 0, Width: 480, Height: 320);

    private static readonly GuiArea DialogArea = new(X: 80, Y: 100, Width: 320, Height: 140);

    /// <summary>Windows have no ground, so that the board is seen behind them.</summary>
    private static readonly GuiSkin WindowSkin = GuiSkin.Default with { Window = Color.Clear };

    /// <summary>Lies over the window while something is asked.</summary>
    private static readonly Color Shade = Color.Parse("#35143f66");

    private readonly Dictionary<EditorWindowId, EditorWindow> all = EditorWindowTable.MakeAll(editor);

    internal EditorWindowId OpenId { get; private set; } = EditorWindowId.Panel;

    internal EditorWindow OpenWindow => all[OpenId];

    /// <summary>Opens a window in place of the one that is open.</summary>
    internal void Open(EditorWindowId next)
    {
        OpenWindow.ApplyInput();
        // In this window the id of a thing is picked, and in the main panel the code of a cell: the same number would
        // mean something else there.
        if (OpenId == EditorWindowId.Things || next == EditorWindowId.Things)
            editor.SelectedId = null;
        OpenId = next;
        OpenWindow.OnOpen();
        editor.BoardView.Show();
        editor.ClickGuard.Start();
    }

    internal void Draw()
    {
        if (!editor.Gate.IsUnlocked)
        {
            Gui.Window(id: 0, DialogArea, VersionGate.Title, editor.Gate.Draw);
            return;
        }

        // Counts for all that is drawn in this frame, up to the next skin.
        Gui.Skin = WindowSkin;
        // Each window has an id of its own. 0 is that of the dialogs.
        Gui.Window((int)OpenId + 1, WholeScreen, "", OpenWindow.Draw);
        if (editor.Dialog.IsOpen)
        {
            GuiCover.Draw(WholeScreen, Shade);
            Gui.Skin = GuiSkin.Default;
            Gui.Window(id: 0, DialogArea, "", editor.Dialog.Draw);
        }

        editor.ClickGuard.Protect(WholeScreen);
    }
}
