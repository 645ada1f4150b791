using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A stick between two neighbouring cells: nothing is swapped, falls or slides across it.</summary>
public sealed class Stick
{
    public Stick(Cell first, Cell second, bool isBreakable, SceneObject? parent, int hits)
    {
        First = first;
        Second = second;
        IsBreakable = isBreakable;
        HitsLeft = hits;
        Object = Templates.Load("Prefabs/GamePlay/Stick")?.Spawn(parent, keepWorldTransform: true);
        if (!isBreakable || Object == null)
            return;
        var picture = Object.Get<BoardSprite>();
        if (picture != null)
            picture.SetSprite(hits == 1 ? "stickBreakable1" : "stickBreakable");
    }

    public Cell First { get; }

    public Cell Second { get; }

    public SceneObject? Object { get; }

    public bool IsBreakable { get; }

    /// <summary>Hits that a breakable stick still takes.</summary>
    public int HitsLeft { get; private set; }

    internal void TakeHit() => HitsLeft--;

    /// <summary>It stands upright between cells side by side. Between one above the other it lies.</summary>
    public bool IsVertical => First.Row == Second.Row;

    /// <summary>Whether it stands between these two, in either order.</summary>
    public bool IsBetween(Cell one, Cell other) =>
        (First == one && Second == other) || (First == other && Second == one);
}
