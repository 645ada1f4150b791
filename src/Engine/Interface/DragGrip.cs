using System.Numerics;

namespace Pelloria.Engine;

/// <summary>How a pointer that drags holds the content of a <see cref="ScrollView"/>.</summary>
/// <param name="Pointer">Its number. Others that come meanwhile are not followed.</param>
/// <param name="PointerStart">Where it took hold, in the units of the content's parent.</param>
/// <param name="ContentStart">Where the content was by then.</param>
/// <param name="DragRatio">
/// How far the content moves while the pointer moves by 1. That is 1 too, unless the pointer holds a bar: then the
/// content goes the other way, and farther.
/// </param>
internal readonly record struct DragGrip(int Pointer, Vector2 PointerStart, Vector2 ContentStart, Vector2 DragRatio)
{
    internal bool HoldsBar => DragRatio != Vector2.One;
}
