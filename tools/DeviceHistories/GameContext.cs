using System.Reflection;
using System.Runtime.Loader;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// An assembly context of its own for the game, which keeps much in static fields. So several devices can be open at
/// once, one of them with another version. Contexts do not share the game's types: only texts, numbers and the like can
/// pass between them.
/// </summary>
/// <param name="build">The folder of the version.</param>
internal sealed class GameContext(string build) : AssemblyLoadContext
{
    private static readonly string Tool = Path.GetFileName(typeof(GameContext).Assembly.Location);

    /// <summary>Each version has its own build of this tool, which knows the names of its game.</summary>
    internal dynamic Open(params object[] given) =>
        Activator.CreateInstance(
            LoadFromAssemblyPath(Path.Combine(build, Tool)).GetType(typeof(OpenGame).FullName!)!,
            given
        )!;

    protected override Assembly? Load(AssemblyName name) =>
        Path.Combine(build, $"{name.Name}.dll") is var file && File.Exists(file) ? LoadFromAssemblyPath(file) : null;
}
