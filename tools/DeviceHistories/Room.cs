using System.Reflection;
using System.Runtime.Loader;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// A room of its own for the game, which keeps much in static fields: so several devices can be open at once, and one of them with another
/// version. What lives there is no type of this room; only texts, numbers and the like are the same everywhere.
/// </summary>
/// <param name="build">The folder of the version.</param>
internal sealed class Room(string build) : AssemblyLoadContext
{
    private static readonly string Tool = typeof(Room).Assembly.Location;

    internal dynamic Open(params object[] given) => Activator.CreateInstance(LoadFromAssemblyPath(Tool).GetType(typeof(OpenGame).FullName!)!, given)!;

    protected override Assembly? Load(AssemblyName name) => Path.Combine(build, $"{name.Name}.dll") is var file && File.Exists(file) ? LoadFromAssemblyPath(file) : null;
}
