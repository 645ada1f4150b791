using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A stick between two neighbouring cells: nothing is swapped, falls or slides across it.</summary>
public sealed class StickManager
{
    public const int Lying = 0;
    public const int Upright = 1;

    public SceneObject? _Stick;
    public BlockManager _FirstBlock, _SecondBlock;
    public bool _Breakable;

    /// <summary>Hits still needed.</summary>
    public int _BreakCount;

    /// <summary><see cref="Upright"/> between cells side by side, <see cref="Lying"/> between one above the other.</summary>
    public int _Direction;

    public StickManager(BlockManager firstBlock, BlockManager secondBlock, bool breakable, SceneObject? parent,
        int breakCount)
    {
        _FirstBlock = firstBlock;
        _SecondBlock = secondBlock;
        _Breakable = breakable;
        _BreakCount = breakCount;
        _Stick = Templates.Load("Prefabs/GamePlay/Stick")?.Spawn(parent, keepWorldTransform: true);
        if (!breakable || _Stick == null) return;
        var picture = _Stick.Get<sp2dSprite>();
        if (picture != null) picture.SetSprite(breakCount == 1 ? "stickBreakable1" : "stickBreakable");
    }

    public void setDirection(int direction) => _Direction = direction;

    /// <summary>Whether it stands between these two, in either order.</summary>
    public bool Joins(BlockManager one, BlockManager other) =>
        (_FirstBlock == one && _SecondBlock == other) || (_FirstBlock == other && _SecondBlock == one);
}
