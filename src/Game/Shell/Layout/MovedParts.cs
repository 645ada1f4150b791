using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves parts of a window, and remembers how far: they can go back to the places that their template gives them.
/// </summary>
internal sealed class MovedParts
{
    private readonly Dictionary<SceneObject, Vector2> shifts = [];

    internal void Move(SceneObject part, Vector2 shift)
    {
        part.AnchoredPosition += shift;
        shifts[part] = shifts.GetValueOrDefault(part) + shift;
    }

    internal void ResetAll()
    {
        foreach (var (part, shift) in shifts)
            if (part != null)
                part.AnchoredPosition -= shift;
        shifts.Clear();
    }
}
