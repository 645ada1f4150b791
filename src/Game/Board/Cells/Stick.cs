using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A stick between two neighbouring cells: nothing is swapped, falls or slides across it.</summary>
public sealed class Stick
{
    public const int Lying = 0;
    public const int Upright = 1;

    public SceneObject? Object;
    public Cell First, Second;
    public bool IsBreakable;

    /// <summary>Hits still needed.</summary>
    public int HitsLeft;

    /// <summary><see cref="Upright"/> between cells side by side, <see cref="Lying"/> between one above the other.</summary>
    public int Direction;

    public Stick(Cell first, Cell second, bool breakable, SceneObject? parent,
        int breakCount)
    {
        First = first;
        Second = second;
        IsBreakable = breakable;
        HitsLeft = breakCount;
        Object = Templates.Load("Prefabs/GamePlay/Stick")?.Spawn(parent, keepWorldTransform: true);
        if (!breakable || Object == null) return;
        var picture = Object.Get<BoardSprite>();
        if (picture != null) picture.SetSprite(breakCount == 1 ? "stickBreakable1" : "stickBreakable");
    }

    public void SetDirection(int direction) => Direction = direction;

    /// <summary>Whether it stands between these two, in either order.</summary>
    public bool Joins(Cell one, Cell other) =>
        (First == one && Second == other) || (First == other && Second == one);
}
