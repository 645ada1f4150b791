using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A window of the level editor, in which designers change some settings of the open level. Windows are made once, and
/// remember how far their lists are scrolled. Their labels are those that designers have known for years, misspelt
/// words included.
/// </summary>
internal abstract class EditorWindow(GameEditor editor)
{
    protected GameEditor Editor => editor;

    protected EditorLevel Level => editor.Level;

    /// <summary>Draws the controls, and does at once what was clicked or typed. Called in each frame.</summary>
    internal abstract void Draw();

    /// <summary>Called when the window opens, and when another level is opened in it.</summary>
    internal virtual void OnOpen() { }

    /// <summary>
    /// Brings into the level what only this window knows so far. Called before the level is saved or compared, and
    /// before the window closes.
    /// </summary>
    internal virtual void ApplyInput() { }

    // ---- The board beside the window ----

    /// <summary>Whether the board is seen behind this window.</summary>
    internal virtual bool ShowsBoard => false;

    /// <summary>Kinds of objects that are seen on a small grid beside this window; null for none.</summary>
    internal virtual LargeObjectKind[]? KindsOnGrid => null;

    internal virtual void BuildGrid(InnerGrid grid)
    {
        if (KindsOnGrid is not null)
            grid.BuildPlainCells();
    }

    /// <summary>The layer of the objects that can be clicked: the cells, or what stands on them.</summary>
    internal virtual int ClickedLayer => EditorBoard.CellLayer;

    /// <summary>Called when a cell of the board or of the grid was clicked.</summary>
    internal virtual void OnCellClicked(SceneObject cell) { }

    // ---- Controls that many windows have ----

    /// <summary>A button that opens another window in place of this one.</summary>
    protected void WindowButton(float x, float y, string text, EditorWindowId next, float width = 80)
    {
        if (Button(x, y, text, width))
            editor.Open(next);
    }

    /// <summary>Shows on the grid what has been typed.</summary>
    protected void CheckButton()
    {
        if (Button(320, 2, "check", width: 60))
            editor.BoardView.ShowLargeObjects();
    }

    /// <summary>The switch of a kind whose grid is there only as long as it is on.</summary>
    /// <returns>Whether it is on now.</returns>
    protected bool GridToggle(float y, string text, ref bool isUsed, float width)
    {
        var wasUsed = isUsed;
        Toggle(5, y, text, ref isUsed, width);
        if (isUsed != wasUsed)
            editor.BoardView.Show();
        return isUsed;
    }

    /// <summary>
    /// Gives settings back what a new level has. That also takes things off the board, so changes can be saved first.
    /// </summary>
    /// <param name="settings">Names of fields of <see cref="EditorLevel"/>.</param>
    protected void OfferSaveThenReset(params string[] settings) =>
        editor.SaveQuestions.OfferSaveThen(() =>
        {
            SettingReset.Reset(Level, settings);
            editor.BoardView.ShowLargeObjects();
        });
}
