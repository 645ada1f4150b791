using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way from the reader to the routines of the board that make its objects.</summary>
public partial class LevelReader
{
    /// <summary>
    /// Calls a factory of the board by name, with the object on the cell or the cell first. Where the board cannot make a
    /// kind of object yet, the sweet stays as it is and the log says so.
    /// </summary>
    private static void Make(string factory, params object?[] arguments)
    {
        if (arguments[0] is not { } target || target is SceneObject candy && candy == null) return;
        var method = typeof(GamePlay).GetMethod(factory);
        if (method is null) Log.WarnOnce($"Some objects of levels are plain sweets: the board has no {factory}");
        else method.Invoke(Board, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
