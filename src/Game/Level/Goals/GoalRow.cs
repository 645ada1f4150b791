using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A row on the level's screen that shows one of its goals.</summary>
/// <param name="Icon">The object for its picture.</param>
/// <param name="Count">
/// How many the player has to reach. A tester may have added some to what the level asks for.
/// </param>
internal readonly record struct GoalRow(SceneObject Icon, int Count)
{
    /// <param name="drop">How far the picture is below the usual height.</param>
    internal void PlaceIcon(Vector2 size, float drop = 0)
    {
        Icon.AnchoredPosition = new Vector2(0, -drop);
        if (Icon.Rect is { } rect)
            rect.SetSize(size);
    }
}
