using System.Reflection;
using System.Runtime.Loader;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Loads the game once more, with static fields of its own. So several devices can be open at once, and one of them may
/// have another version. The loaded types are strangers to all others of the same name: only types of the .NET library
/// can pass between two contexts.
/// </summary>
/// <param name="build">
/// The folder of a version's build. It has this tool, too, whose <see cref="OpenGame"/> fits that version.
/// </param>
internal sealed class GameContext(string build) : AssemblyLoadContext
{
    private static readonly string ToolFile = Path.GetFileName(typeof(GameContext).Assembly.Location);

    /// <summary>Starts the game.</summary>
    /// <param name="arguments">Those of the constructor of <see cref="OpenGame"/>.</param>
    /// <returns>The <see cref="OpenGame"/> of that version.</returns>
    internal dynamic Open(params object[] arguments)
    {
        var tool = LoadFromAssemblyPath(Path.Combine(build, ToolFile));
        var openGame = tool.GetType(typeof(OpenGame).FullName!)!;
        return Activator.CreateInstance(openGame, arguments)!;
    }

    protected override Assembly? Load(AssemblyName name)
    {
        var file = Path.Combine(build, $"{name.Name}.dll");
        return File.Exists(file) ? LoadFromAssemblyPath(file) : null;
    }
}
