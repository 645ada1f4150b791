using Size = (int Width, int Height);

namespace Pelloria.Desktop;

/// <summary>
/// Remembers the size that the player has given the window: the last one while it neither filled the screen nor was
/// maximised.
/// </summary>
/// <param name="first">The size with which the window opens.</param>
internal sealed class ChosenSize(Size first)
{
    /// <summary>
    /// The size in the frame before, which becomes <see cref="Value"/> one frame later: some desktops tell the new size
    /// first, and only then that the window is maximised. So 800 x 600 is kept if the next frame has 1920 x 1080, and
    /// the one after it says that this is maximised.
    /// </summary>
    private Size sizeBefore = first;

    /// <summary>The size when the window was maximised last; 0, 0 before that.</summary>
    private Size maximisedSize;

    internal Size Value { get; private set; } = first;

    /// <summary>
    /// Minimising makes the window library forget that the window was maximised before: then the size tells.
    /// </summary>
    internal bool IsMaximised(Size present) => maximisedSize == present;

    /// <summary>Called in every frame in which the window doesn't fill the screen.</summary>
    /// <param name="isMaximised">What the window library says.</param>
    internal void Follow(Size present, bool isMaximised)
    {
        if (isMaximised)
            maximisedSize = present;
        else if (!IsMaximised(present))
        {
            Value = sizeBefore;
            sizeBefore = present;
        }
    }
}
