/*
 * Puts a mark, spawned from a template, on the block of a cell, and scales the reader's own
 * object.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks of the places where things leave the board.</summary>
public partial class LevelReader
{
    private static SceneObject? AddMark(string template, BlockManager cell, string? name, Vector3 place)
    {
        var mark = Templates.Load(template)?.Spawn(cell._Block);
        // Without the template there is no mark, and the caller gets null.
        if (mark == null) return null;
        if (name is not null) mark.Name = name;
        mark.LocalPosition = place;
        return mark;
    }

    private void SetScale(float scale) => Object.LocalScale = new Vector3(scale, scale, 1);
}
