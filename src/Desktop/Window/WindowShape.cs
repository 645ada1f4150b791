using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Size = (int Width, int Height);

namespace Pelloria.Desktop;

/// <summary>
/// Lets the window fill the screen or become wide, and gives it back the size that the player had chosen.
/// </summary>
/// <param name="graphics">Changes the size.</param>
/// <param name="first">The size with which the window opens.</param>
internal sealed class WindowShape(GameWindow window, GraphicsDeviceManager graphics, Size first)
{
    private readonly ChosenSize chosen = new(first);

    /// <summary>It was maximised before it filled the screen.</summary>
    private bool wasMaximised;

    /// <summary>The size before a tool made it wide; none unless it is wide for a tool.</summary>
    private Size? sizeBeforeWide;

    private Size Present => (window.ClientBounds.Width, window.ClientBounds.Height);

    /// <summary>Called in every frame, as players may have changed the size.</summary>
    internal void Follow()
    {
        if (!graphics.IsFullScreen)
            chosen.Follow(Present, SystemWindow.IsMaximised(window.Handle));
    }

    /// <summary>The screen keeps its own resolution, so other windows stay where they are.</summary>
    internal void FillScreen(bool fill)
    {
        if (graphics.IsFullScreen == fill)
            return;
        if (fill)
        {
            wasMaximised = chosen.IsMaximised(Present);
            graphics.HardwareModeSwitch = false;
        }

        var screen = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        graphics.IsFullScreen = fill;
        // The system tells of the new size later: until then, pictures would be laid out for the old one.
        SetSize(fill ? (screen.Width, screen.Height) : chosen.Value);
        if (!fill && wasMaximised)
            SystemWindow.MaximiseAgain(window.Handle);
    }

    /// <summary>
    /// Makes the window wide for a tool, or gives it back its own size. One that fills the screen or is wide already
    /// stays as it is.
    /// </summary>
    /// <returns>Whether the size has changed.</returns>
    internal bool TryWiden(bool isWide)
    {
        if (graphics.IsFullScreen)
            return false;
        if (!isWide)
        {
            if (sizeBeforeWide is not { } before)
                return false;
            sizeBeforeWide = null;
            SetSize(before);
            return true;
        }

        if (Present.Width > Present.Height)
            return false;
        sizeBeforeWide = Present;
        SetSize(WindowSizes.Wide);
        return true;
    }

    private void SetSize(Size size)
    {
        graphics.PreferredBackBufferWidth = size.Width;
        graphics.PreferredBackBufferHeight = size.Height;
        graphics.ApplyChanges();
    }
}
